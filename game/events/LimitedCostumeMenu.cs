namespace Varnok;

/// <summary>The town's button of the season's shop. No season has one yet.</summary>
public class LimitedCostumeMenu
{
    /// <summary>The shop opens by itself at the next arrival.</summary>
    public static bool NeedAutoPopUp;

    public bool IsOnSale() => false;
    public bool IsAllCollected() => false;
    public Dialog? ShowEventDialog() => null;
}
