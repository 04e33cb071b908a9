namespace Varnok;

/// <summary>Brings up what is new, one after the other.</summary>
public class TownPopupSequenceModule : Module
{
    /// <summary>Nothing is brought up yet, so nothing is left to come.</summary>
    public static bool IsSequenceEnd() => true;
}
