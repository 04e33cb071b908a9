namespace Workbench;

/// <summary>What plays can expect of stages.</summary>
static class StageValues
{
    /// <summary>The main stage to be played next.</summary>
    [PlayValue("stage")]
    static int NextStage() => SyncResources.StageNumber;

    [PlayValue("moves-made")]
    static int? MovesMade() => EntitySystem.Get<Stage>()?.ActionCount;

    /// <summary>The tool that the next tap uses; "Unknown" when there is none.</summary>
    [PlayValue("armed")]
    static ItemType Armed() => EntitySystem.GetSnapshotList<ItemButton>().Find(button => button.IsActive)?.ItemType ?? ItemType.Unknown;

    /// <summary>The bonus of an advert waits for the next stage.</summary>
    [PlayValue("stage-bonus")]
    static bool HasStageBonus() => BasicStorage.UseStageBonus;

    /// <summary>Stages lost or given up since the last win.</summary>
    [PlayValue("losses")]
    static int Losses() => StagePlayStateModule.ContinuousStageFailCount;
}
