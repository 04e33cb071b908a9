/*
 * Describes each palette by a constant that ColorPresetDB hands to ColorPreset, where it decides
 * the file, the number of colours per item and their transparency.
 */
namespace Varnok;

/// <summary>The name of a palette, the names of an item's colours, and whether they can be transparent.</summary>
public record struct ColorPresetInfo(string PresetName, string[] ColorTags, bool UseAlpha)
{
    public const string SAVE_PATH_FORMAT = "Assets/Varnok/Resources/Character/{0}ColorPreset.json";

    public static readonly ColorPresetInfo BODY = new("Body", ["Base", "Gradient"], false);
    public static readonly ColorPresetInfo HAIR = new("Hair", ["Hair1", "Hair2"], false);
    public static readonly ColorPresetInfo EYEBROW = new("Eyebrow", ["Eyebrow"], false);
    public static readonly ColorPresetInfo EYELASHES = new("Eyelashes", ["Eyelashes"], true);
    public static readonly ColorPresetInfo LIPS = new("Lips", ["Lips"], true);
    public static readonly ColorPresetInfo PUPIL = new("Pupil", ["Pupil1", "Pupil2"], false);
    public static readonly ColorPresetInfo EYELASHES_MALE = new("Eyelashes_Male", ["Eyelashes"], true);
    public static readonly ColorPresetInfo LIPS_MALE = new("Lips_Male", ["Lips"], true);

    /// <summary>
    /// ColorPreset.ValidateItems resizes loaded items to this length: with a second tag, items
    /// saved with one colour get a white one added.
    /// </summary>
    public readonly int ColorLength => ColorTags.Length;
    /// <summary>
    /// BODY, for example, gives "Assets/Varnok/Resources/Character/BodyColorPreset.json".
    /// </summary>
    public readonly string SavePath => string.Format(SAVE_PATH_FORMAT, PresetName);
}
