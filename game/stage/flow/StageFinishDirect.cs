namespace Varnok;

public enum FinishType { Clear, Fail, GiveUp }

/// <summary>Brings a play to its end.</summary>
public class StageFinishDirect : ResettableEntity, IBombSpawnable
{
    /// <summary>The play is lost at once.</summary>
    public class DirectFinishCall : MessageBase
    {
        public bool FailedByStuck;
    }

    /// <summary>A won play begins to celebrate.</summary>
    public class StageClearProcessing : MessageBase;

    public class StageTotallyFinished : MessageBase
    {
        public string Group = "";
        public int StageNumber;
        public FinishType FinishType;
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
