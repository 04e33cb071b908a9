namespace Varnok;

/// <summary>Runs the scripted lesson of a stage.</summary>
public class StageTutorial : ResettableEntity
{
    public bool IsTutorialRunning => false;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
