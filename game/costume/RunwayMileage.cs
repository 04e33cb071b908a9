namespace Varnok;

/// <summary>Rewards for many tickets. It is not open to anybody yet.</summary>
public class RunwayMileage : Module
{
    /// <summary>It may have been unlocked, or a reward may have come or gone.</summary>
    public class StateChanged : MessageBase;

    public bool IsUnlocked => false;

    /// <summary>A reward waits to be claimed.</summary>
    public bool ExistReward => false;
}
