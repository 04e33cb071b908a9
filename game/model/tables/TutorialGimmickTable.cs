namespace Varnok;

public class TutorialGimmickTable : GameTable<TutorialGimmickRow>;

/// <summary>What a main stage introduces.</summary>
public class TutorialGimmickRow : TableRow
{
    public int MainStageNumber;
    public string TutorialGimmick = "";
}
