namespace Varnok;

/// <summary>A reminder that the platform will show later.</summary>
public class LocalPush
{
    public int Key;

    /// <summary>When the reminder is shown, on the player's own clock.</summary>
    public DateTime Date;
    public string? StrKey, Arg1, Arg2;
    public int BadgeNumber;

    public string GetLocalizedString() => (Arg1, Arg2) switch
    {
        ({ Length: > 0 }, { Length: > 0 }) => I18N.GetFormatText(StrKey ?? "", Arg1, Arg2),
        ({ Length: > 0 }, _) => I18N.GetFormatText(StrKey ?? "", Arg1),
        _ => I18N.GetText(StrKey ?? ""),
    };
}
