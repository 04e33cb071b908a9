using System.Collections;

namespace Workbench;

/// <summary>Plays the lesson of a stage on a board of its own, doing just what it shows.</summary>
public sealed class LessonTrial(EngineHost host, StagePlayInfo info, float frame, StageFile? file = null) : IDisposable
{
    const float PATIENCE = 30;

    public StageTrial Trial { get; } = Begin(info, file);
    public StageTutorial Lesson => Trial.Domain.StageTutorial;

    /// <summary>The main stages that have a lesson.</summary>
    public static IEnumerable<StageRow> Rows => GameDB.StageTable.Rows.Where(row => row.Group == StagePlayInfo.MAIN_GROUP && StepsOf(row).Count > 0);

    /// <summary>The stage that "--stage" names, or else all that have a lesson.</summary>
    public static List<StageRow> RowsFor(Arguments arguments)
    {
        if (arguments.Value("--stage") is not { } id) return [.. Rows];
        return [Rows.FirstOrDefault(row => row.Id == id) ?? throw new UsageException($"There is no lesson in a stage {id}")];
    }

    public static List<StageTutorialAction> StepsOf(StageRow row) => StageFile.Load(row.File, noDetail: false, loadFromHdd: false)!.StageTutorialInfo.Actions;

    /// <summary>Follows all steps. False when one of them doesn't come or doesn't end.</summary>
    /// <param name="look">Called at the beginning of each step.</param>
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

    /// <summary>Runs frames until something is so; false when it takes too long.</summary>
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
