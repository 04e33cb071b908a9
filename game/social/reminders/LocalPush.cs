namespace Varnok;

/// <summary>A reminder that the phone will show later.</summary>
public class LocalPush
{
    public int Key;

    /// <summary>On the device's own clock.</summary>
    public DateTime Date;
    public string? StrKey, Arg1, Arg2;
    public int BadgeNumber;
}
