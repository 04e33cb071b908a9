/*
 * Builds one ColorPreset for each ColorPresetInfo constant, and the constructor of each reads its
 * own file. GameData.Load calls Load once, and ColorPreset.Save calls Reload after writing, which
 * puts new objects in all eight properties. Until the first Load the properties are null, although
 * their types don't say so.
 */
namespace Varnok;

/// <summary>The eight palettes of the wardrobe.</summary>
public static class ColorPresetDB
{
    public static bool IsInitialized { get; private set; }

    public static ColorPreset BodyPreset { get; private set; } = null!;
    public static ColorPreset HairPreset { get; private set; } = null!;
    public static ColorPreset EyebrowPreset { get; private set; } = null!;
    public static ColorPreset EyelashesPreset { get; private set; } = null!;
    public static ColorPreset LipsPreset { get; private set; } = null!;
    public static ColorPreset PupilPreset { get; private set; } = null!;
    public static ColorPreset EyelashesPresetForMale { get; private set; } = null!;
    public static ColorPreset LipsPresetForMale { get; private set; } = null!;

    public static void Load()
    {
        if (IsInitialized)
        {
            EngineConsole.Warning("ColorPresetDB already loaded.");
            return;
        }
        BodyPreset = new(ColorPresetInfo.BODY);
        HairPreset = new(ColorPresetInfo.HAIR);
        EyebrowPreset = new(ColorPresetInfo.EYEBROW);
        EyelashesPreset = new(ColorPresetInfo.EYELASHES);
        LipsPreset = new(ColorPresetInfo.LIPS);
        PupilPreset = new(ColorPresetInfo.PUPIL);
        EyelashesPresetForMale = new(ColorPresetInfo.EYELASHES_MALE);
        LipsPresetForMale = new(ColorPresetInfo.LIPS_MALE);
        IsInitialized = true;
    }

    public static void Reload()
    {
        // Without this, Load would only warn and return, and the old palettes would stay in place.
        IsInitialized = false;
        Load();
    }
}
