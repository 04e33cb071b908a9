namespace Varnok;

/// <summary>A present for those who were long away.</summary>
public class ComebackRewardModule : Module
{
    /// <summary>Gives the present if it is due; succeeds when it was shown.</summary>
    public class Check : SuccessRequestBase;
}
