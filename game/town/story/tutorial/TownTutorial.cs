namespace Varnok;

/// <summary>Leads through the first steps. There are none yet: the town is the player's as soon as it is there.</summary>
public partial class TownTutorial : Module
{
    readonly Begin beginMsg = new();

    public Kind CurrentKind { get; private set; }

    public static Kind GetCurrentKind() => GameSystem.FindModule<TownTutorial>()?.CurrentKind ?? Kind.None;
    public static bool IsRunning() => GetCurrentKind() != Kind.None;
    public static bool IsFirstCutscene() => GetCurrentKind() == Kind.FirstCutscene;

    /// <summary>One button alone answers, and what it opens cannot be left.</summary>
    public static bool IsForcedTutorial() => GetCurrentKind() is Kind.WardrobeMenuFocusReadyForced or Kind.WardrobeMenuFocusStartForced
        or Kind.StagePlayButtonFocusReadyForced or Kind.StagePlayButtonFocusStartForced
        or Kind.RunwayMileageFocusReadyForced or Kind.RunwayMileageFocusStartForced;

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State == AppStateModule.State.Town) beginMsg.Dispatch();
    }
}
