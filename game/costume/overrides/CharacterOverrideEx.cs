namespace Varnok;

/// <summary>For the overrides of several parts.</summary>
public static class CharacterOverrideEx
{
    /// <summary>Leaves out what makes no sense.</summary>
    public static void ParseAndAdd(this List<CharacterOverride> overrides, List<string> strings)
    {
        foreach (var text in strings)
            if (CharacterOverride.Parse(text) is { } parsed)
                overrides.Add(parsed);
    }

    /// <summary>A later one takes the place of an earlier one of its kind.</summary>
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
