namespace Varnok;

/// <summary>
/// A routine that fails leaves hidden and deaf what it would have given back in a later step. So once the town has come to rest after a
/// failure, all of it is the player's again, and a guided step that leads nowhere ends.
/// </summary>
public class TownRescue : Module
{
    const float SECONDS_OF_REST = 1;

    [Injection] readonly PlayerStatus playerStatus = null!;
    [Injection] readonly StoryQuest storyQuest = null!;
    [Injection] readonly TownPopupSequenceModule arrival = null!;
    [Injection] readonly TownTutorial tutorial = null!;

    bool isNeeded;
    float restSeconds;

    bool IsAtRest => TownHud.IsInPlainSight() && !arrival.AnyCustomDialogVisible() && !(TownTutorial.IsLeading() && tutorial.IsPointing)
        && GameSystem.FindModule<BGMPlayerCanvasController>()?.IsClosable() != true;

    public override void OnRegistered() => GameSystem.ChoreScheduler.Failed += Watch;
    public override void OnUnregistering() => GameSystem.ChoreScheduler.Failed -= Watch;

    public override void Update()
    {
        if (!isNeeded) return;
        restSeconds = IsAtRest ? restSeconds + Time.Delta : 0;
        if (restSeconds < SECONDS_OF_REST) return;
        isNeeded = false;
        GameSystem.FindModule<TownMenu>()!.ForgetCalls();
        playerStatus.ForgetCalls();
        storyQuest.RescueTown();
        if (TownTutorial.IsLeading()) tutorial.GiveUp();
    }

    void Watch()
    {
        isNeeded = true;
        restSeconds = 0;
    }
}
