namespace Varnok;

/// <summary>
/// Gives the town back to the player when a routine has failed, because that may have hidden or blocked what a later step would have
/// restored. Waits until nothing more happens in the town. Also ends a step of the tutorial that leads nowhere.
/// </summary>
public class TownRescue : Module
{
    const float SECONDS_OF_REST = 1;

    /// <summary>After so many seconds, a world map that ignores clicks is closed. No journey takes that long.</summary>
    const float LONGEST_JOURNEY = 10;

    [Injection] readonly PlayerStatus playerStatus = null!;
    [Injection] readonly StoryQuest storyQuest = null!;
    [Injection] readonly TownPopupSequenceModule arrival = null!;
    [Injection] readonly TownTutorial tutorial = null!;
    [Injection] readonly WorldMapModule worldMap = null!;
    [Managed] Chore? mapChore;

    bool isNeeded;
    float restSeconds, journeySeconds;

    bool IsAtRest => TownHud.IsInPlainSight() && !arrival.AnyCustomDialogVisible() && !(TownTutorial.IsLeading() && tutorial.IsPointing)
        && GameSystem.FindModule<BGMPlayerCanvasController>()?.IsClosable() != true;

    public override void OnRegistered() => GameSystem.ChoreScheduler.Failed += Watch;
    public override void OnUnregistering() => GameSystem.ChoreScheduler.Failed -= Watch;

    public override void Update()
    {
        if (!isNeeded) return;
        journeySeconds = worldMap.IsTravelling ? journeySeconds + Time.Delta : 0;
        if (journeySeconds > LONGEST_JOURNEY)
        {
            journeySeconds = 0;
            EngineConsole.Info("Rescue: WorldMap");
            mapChore = Chore.Execute(worldMap.Hide(keepExternalState: false));
        }
        restSeconds = IsAtRest ? restSeconds + Time.Delta : 0;
        if (restSeconds < SECONDS_OF_REST) return;
        isNeeded = false;
        GameSystem.FindModule<TownMenu>()!.ForgetCalls();
        playerStatus.ForgetCalls();
        storyQuest.RescueTown();
        if (!TownTutorial.IsLeading()) return;
        EngineConsole.Info($"Rescue: {tutorial.CurrentKind}");
        tutorial.GiveUp();
    }

    void Watch()
    {
        isNeeded = true;
        restSeconds = 0;
    }
}
