namespace Varnok;

/// <summary>Reads and applies lists of overrides.</summary>
public static class CharacterOverrideEx
{
    /// <summary>Adds the overrides that the texts describe; invalid texts are left out.</summary>
    public static void ParseAndAdd(this List<CharacterOverride> overrides, List<string> strings)
    {
        foreach (var text in strings)
            if (CharacterOverride.Parse(text) is { } parsed)
                overrides.Add(parsed);
    }

    /// <summary>Adds the overrides that the texts describe. One of the same type replaces the earlier one.</summary>
    public static void ParseAndAdd(this EnumDictionary<OverrideType, CharacterOverride> dic, List<string> strings)
    {
        foreach (var text in strings)
            if (CharacterOverride.Parse(text) is { } parsed)
                dic[parsed.OverrideType] = parsed;
    }

    public static void ApplyTo(this List<CharacterOverride>? overrides, RigSkeleton skeleton, OverrideType filter)
    {
        if (overrides == null) return;
        foreach (var change in overrides)
            if ((change.OverrideType & filter) != 0)
                change.ApplyTo(skeleton);
    }
}
