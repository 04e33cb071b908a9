namespace Varnok;

/// <summary>Runs the scripted lesson of a stage.</summary>
public partial class StageTutorial : ResettableEntity
{
    public bool IsTutorialRunning => false;

    public bool HasNextTutorial() => false;
    public bool HasNextTutorial(int sceneIndex) => false;

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
