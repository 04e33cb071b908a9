namespace Varnok;

/// <summary>How far the stages are open.</summary>
public class StageProgressModule : Module
{
    /// <summary>The highest main stage that is open to anybody; the server tells it when the player logs in.</summary>
    public int MainStageNumberLimit { get; set; } = 200;
}
