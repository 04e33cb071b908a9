namespace Varnok;

/// <summary>The scripted lesson of a stage.</summary>
public class StageTutorialInfo
{
    /// <summary>Lessons or main stages that make this one needless.</summary>
    public List<string> ClearedStageId = [];

    /// <summary>Also learned when the stage is lost.</summary>
    public bool TurnOver;

    public void Clear() => ClearedStageId.Clear();
}
