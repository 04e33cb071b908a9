namespace Varnok;

/// <summary>Chooses moves by itself.</summary>
public class AutoPlay : PoolableEntity
{
    /// <summary>What a cell is worth to an objective.</summary>
    public enum Score { None, Objective, Destory }

    /// <summary>A move; without a direction the bomb in the cell goes off.</summary>
    public class PlayTurn : MessageBase
    {
        public PointI TargetCell, PlayDirection;
        public bool Logging;
    }

    /// <summary>Whether it made one of the moves.</summary>
    public bool PlayOnce(IReadOnlyDictionary<PointI, AdviseInfo> adviseInfos) => false;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
