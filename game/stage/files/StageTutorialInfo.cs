using Varnok.Model;

namespace Varnok;

/// <summary>The scripted lesson of a stage.</summary>
public class StageTutorialInfo
{
    /// <summary>Lessons or main stages that make this one needless.</summary>
    public List<string> ClearedStageId = [];

    /// <summary>Also learned when the stage is lost.</summary>
    public bool TurnOver;
    public List<StageTutorialAction> Actions = [];

    public void Clear()
    {
        ClearedStageId.Clear();
        TurnOver = false;
        Actions.Clear();
    }

    internal static void Members(SavedMembers file, ref StageTutorialInfo info)
    {
        file.RequiredList("ClearedStageId", info.ClearedStageId);
        file.Value("TurnOver", ref info.TurnOver);
        file.Records("Actions", info.Actions, StageTutorialAction.Members);
    }
}
