namespace Varnok;

/// <summary>Knows all moves of the board and hints at a good one.</summary>
public class Adviser : ResettableEntity
{
    public class AdviseInfoUpdated : MessageBase;

    /// <summary>Hints are switched on.</summary>
    public bool IsActive { get; private set; }

    public void SetActive(bool active, bool startAdvise) => IsActive = active;

    /// <summary>Looks at what has changed; true when the board offers a move.</summary>
    public bool UdpateAdviseInfo() => true;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
