namespace Varnok;

/// <summary>The town's button of the season's shop. No season has one yet.</summary>
public class LimitedCostumeMenu
{
    public const string EVENT_TYPE = "Halloween2019";
    public const int AUTO_POP_UP_LEVEL = 14;

    public static bool IsPointedAt() => false;

    /// <summary>The shop opens by itself at the next arrival.</summary>
    public static bool NeedAutoPopUp;

    public bool IsOnSale() => false;
    public bool IsAllCollected() => false;
    public Dialog? ShowEventDialog() => null;
}
