using System.Collections;

namespace Workbench;

/// <summary>The lesson of one stage on a board of its own, followed as a good pupil would.</summary>
public sealed class LessonTrial(EngineHost host, StagePlayInfo info, float frame, StageFile? file = null) : IDisposable
{
    const float PATIENCE = 30;

    public StageTrial Trial { get; } = Begin(info, file);
    public StageTutorial Lesson => Trial.Domain.StageTutorial;

    /// <summary>The main stages that have a lesson.</summary>
    public static IEnumerable<StageRow> Rows => GameDB.StageTable.Rows.Where(row => row.Group == StagePlayInfo.MAIN_GROUP && StepsOf(row).Count > 0);

    public static List<StageTutorialAction> StepsOf(StageRow row) => StageFile.Load(row.File, noDetail: false, loadFromHdd: false)!.StageTutorialInfo.Actions;

    /// <summary>Goes through all steps. False when one does not come or does not end.</summary>
    /// <param name="look">Is called at the beginning of each.</param>
    public bool FollowAll(Action<StageTutorialAction>? look = null)
    {
        while (Lesson.HasNextTutorial())
        {
            if (!Until(() => Lesson.ShownStep != null)) return false;
            var step = Lesson.ShownStep!;
            look?.Invoke(step);
            Do(LessonHand.Follow(Trial.Domain, step));
            if (!Until(() => Lesson.ShownStep != step)) return false;
        }
        return true;
    }

    /// <summary>Lets frames go by; false when it has not come true in time.</summary>
    public bool Until(Func<bool> isSo)
    {
        for (var end = Time.Now + PATIENCE; !isSo(); host.Step(frame))
            if (Time.Now > end)
                return false;
        return true;
    }

    public void Wait(float seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end;) host.Step(frame);
    }

    public void Do(IEnumerator gesture)
    {
        while (gesture.MoveNext())
            if (gesture.Current is IEnumerator part) Do(part);
            else host.Step(frame);
    }

    public void Dispose() => Trial.Dispose();

    static StageTrial Begin(StagePlayInfo info, StageFile? file)
    {
        TutorialOptions.IsTutorialOn = true;
        BasicStorage.Tutorial.Clear();
        return new(info, file);
    }
}
