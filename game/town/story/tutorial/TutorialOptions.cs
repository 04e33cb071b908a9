namespace Varnok;

/// <summary>Settings of the lessons in the town and in stages.</summary>
[DevVariableGroup]
public static class TutorialOptions
{
    [DevVariableBind] public static bool IsTutorialOn = true;

    /// <summary>The main stage before which the to-do list opens by itself after a win.</summary>
    public static int AutoQuestListPopUpLevelUntil = 11;

    /// <summary>The shortest time in seconds that a step of a stage's lesson stays before a click can end it.</summary>
    public static float TouchTutorialWaitSeconds = 0.75f;
}
