namespace Varnok;

/// <summary>Tuning of the lessons, in the town and in stages.</summary>
[DevVariableGroup]
public static class TutorialOptions
{
    [DevVariableBind] public static bool IsTutorialOn = true;

    /// <summary>Before this main stage, the story's list opens by itself after a win.</summary>
    public static int AutoQuestListPopUpLevelUntil = 11;

    /// <summary>A step of a stage's lesson stays at least so long before a click takes its words away.</summary>
    public static float TouchTutorialWaitSeconds = 0.75f;
}
