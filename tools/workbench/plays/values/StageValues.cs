namespace Workbench;

/// <summary>What plays can expect of stages.</summary>
static class StageValues
{
    /// <summary>The main stage that is played next.</summary>
    [PlayValue("stage")]
    static int NextStage() => SyncResources.StageNumber;

    [PlayValue("moves-made")]
    static int? MovesMade() => EntitySystem.Get<Stage>()?.ActionCount;

    /// <summary>The tool that the next tap on the board uses; "Unknown" for none.</summary>
    [PlayValue("armed")]
    static ItemType Armed() => EntitySystem.GetSnapshotList<ItemButton>().Find(button => button.IsActive)?.ItemType ?? ItemType.Unknown;

    /// <summary>Whether the next stage gets the bonus of an advert.</summary>
    [PlayValue("stage-bonus")]
    static bool HasStageBonus() => BasicStorage.UseStageBonus;

    /// <summary>How many stages the player has lost or given up since the last win.</summary>
    [PlayValue("losses")]
    static int Losses() => StagePlayStateModule.ContinuousStageFailCount;
}
