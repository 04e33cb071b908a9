namespace Varnok;

/// <summary>Finds out what pieces match.</summary>
public partial class MatchTester : ResettableEntity
{
    public MatchTestResult MatchTest(PointI cell, bool allowNotActive) => MatchTest(cell, allowNotActive, false, null);

    public MatchTestResult MatchTest(PointI cell, bool allowNotActive, bool isByPlayerAction, EntityBase? ignore) => new() { Origin = cell };

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
