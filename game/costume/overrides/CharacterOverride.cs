namespace Varnok;

/// <summary>A change that a piece of clothing makes to the character who wears it, written as "BodyColor/#ffddcc,#ee9988".</summary>
public abstract class CharacterOverride
{
    public OverrideType OverrideType { get; protected set; }

    public abstract void ApplyTo(RigSkeleton skeleton);

    /// <summary>Reads an override; null, with an error in the log, when the text isn't valid.</summary>
    public static CharacterOverride? Parse(string raw)
    {
        var text = raw.Trim();
        var slash = text.IndexOf('/');
        if (slash < 0) return Fail("캐릭터 Override 정보를 파싱할 수 없습니다. " + text);
        if (slash == text.Length - 1) return Fail("캐릭터 Override의 데이터가 없습니다. " + text);

        var type = StringConv.ToEnum<OverrideType>(text[..slash], ignoreCase: true);
        if (type == OverrideType.None) return Fail("캐릭터 Override의 타입을 알 수 없습니다. " + text);
        var data = text[(slash + 1)..];
        CharacterOverride? parsed = type switch
        {
            OverrideType.BodyColor => BodyColorOverride.Parse(data),
            OverrideType.JacketColor => JacketColorOverride.Parse(data),
            OverrideType.PantsColor => PantsColorOverride.Parse(data),
            OverrideType.FootColor => FootColorOverride.Parse(data),
            _ => throw new ArgumentOutOfRangeException(nameof(raw), type, "Only a filter")
        };
        if (parsed != null) parsed.OverrideType = type;
        return parsed;
    }

    static CharacterOverride? Fail(string problem)
    {
        EngineConsole.Error(problem);
        return null;
    }
}
