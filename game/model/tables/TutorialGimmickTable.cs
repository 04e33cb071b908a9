namespace Varnok;

public class TutorialGimmickTable : GameTable<TutorialGimmickRow>;

/// <summary>The new element that a main stage introduces.</summary>
public class TutorialGimmickRow : TableRow
{
    public int MainStageNumber;
    public string TutorialGimmick = "";
}
