/*
 * Turns a node's name and the names of its direct children into a ReplaceCharacterData. The node
 * gives the character id, and Read stores one child's setting at a time, so a later child
 * overrides an earlier one of the same kind.
 */
namespace Varnok;

/// <summary>
/// Reads placeholders for characters from the names of nodes: "character|ziriz", with children such as "direction|left",
/// "animation|Walk|10" and "clipping|upper-pelvis-clipping".
/// </summary>
public static class ReplaceCharacterParser
{
    public const string SPLIT_SEPARATOR = "|";
    public const string NAME_IDENTIFIER = "character", DIRECTION_IDENTIFIER = "direction", ANIMATION_IDENTIFIER = "animation", CLIPPING_IDENTIFIER = "clipping";
    const string LEFT = "left";

    /// <summary>Reads a placeholder; null when the node isn't one.</summary>
    public static ReplaceCharacterData? TryParse(Transform transform)
    {
        var name = Split(transform.Name);
        // "character|ziriz" gives the id ziriz, while "character" alone has one part and gives
        // null. Empty parts are kept, so "character|" passes with an empty id.
        if (name.Length < 2 || !IsSame(name[0], NAME_IDENTIFIER)) return null;
        var data = new ReplaceCharacterData { CharacterId = name[1] };
        for (var i = 0; i < transform.ChildCount; i++)
            if (Split(transform.GetChild(i).Name) is { Length: >= 2 } parameter)
                Read(parameter, data);
        return data;
    }

    static void Read(string[] parameter, ReplaceCharacterData data)
    {
        // Lower case is needed here because the case labels are lower-case constants.
        switch (parameter[0].ToLowerInvariant())
        {
            case DIRECTION_IDENTIFIER: data.FlipX = IsSame(parameter[1], LEFT); break;
            case ANIMATION_IDENTIFIER:
                data.AnimType = StringConv.ToEnum<CharacterAnimation.AnimType>(parameter[1], ignoreCase: true);
                // "animation|Walk|10" stops at frame 10; a missing or unreadable number gives -1,
                // which lets the animation play.
                data.AnimPauseFrame = parameter.Length > 2 && int.TryParse(parameter[2], out var frame) ? frame : -1;
                break;
            case CLIPPING_IDENTIFIER: data.ClippingType = ClippingType.IsValidType(parameter[1]) ? parameter[1] : null; break;
            default: EngineConsole.Warning("ReplaceCharacterParser.TryParse, 알 수 없는 타입의 파라미터입니다, type=" + parameter[0]); break;
        }
    }

    static string[] Split(string name) => name.Split(SPLIT_SEPARATOR, StringSplitOptions.TrimEntries);
    static bool IsSame(string a, string b) => a.Equals(b, StringComparison.OrdinalIgnoreCase);
}
