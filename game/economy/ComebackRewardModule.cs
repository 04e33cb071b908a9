namespace Varnok;

/// <summary>A present for those who were long away.</summary>
public class ComebackRewardModule : Module;
