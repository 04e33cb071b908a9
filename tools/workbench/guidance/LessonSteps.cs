using System.Collections;

namespace Workbench;

/// <summary>The steps and values of play scripts for the lessons in stages.</summary>
static class LessonSteps
{
    const float SETTLING_SECONDS = 1;

    static StageDomain? Domain => GameSystem.FindDomain<StageDomain>();

    [PlayWith("lessons")]
    static void Lessons(PlayHead head, bool isMet)
    {
        if (!isMet) head.Prepare(() => GameDB.TutorialGimmickTable.Rows.ForEach(row => Tutorial.AddGimmickCleared(row.TutorialGimmick)));
    }

    /// <summary>Whether the current lesson has steps left.</summary>
    [PlayValue("lesson")]
    static bool HasLesson() => Domain?.StageTutorial.HasNextTutorial() == true;

    /// <summary>
    /// "learn" does what the lesson shows. "learn NAME" also saves a picture of each step, as NAME-1.png and so on, and tries what the step
    /// forbids.
    /// </summary>
    [PlayStep("learn")]
    static PlayAction Learn(PlayLine line) => play => Learn(play, line.Rest);

    public static IEnumerator FollowStep(PlayRunner play, StageTutorialAction step)
    {
        var lesson = Domain!.StageTutorial;
        yield return LessonHand.Follow(Domain, step);
        yield return play.Until(() => lesson.ShownStep != step, $"step {step.Id} of the lesson does not end");
        play.BePatient();
    }

    static IEnumerator Learn(PlayRunner play, string pictures)
    {
        yield return play.Until(HasLesson, "there is no lesson");
        var lesson = Domain!.StageTutorial;
        while (lesson.HasNextTutorial())
        {
            yield return play.Until(() => lesson.ShownStep != null, "the next step of the lesson does not come");
            var step = lesson.ShownStep!;
            if (pictures.Length > 0) yield return Examine(play, Domain, step, $"{pictures}-{step.Id}.png");
            yield return FollowStep(play, step);
        }
        yield return play.Until(() => !lesson.IsTutorialRunning, "the lesson does not end");
    }

    static IEnumerator Examine(PlayRunner play, StageDomain domain, StageTutorialAction step, string picture)
    {
        yield return Wait(SETTLING_SECONDS);
        yield return ReportSteps.Save(picture);
        var before = Describe(domain);
        yield return Hand.Press(KeyCode.Escape);

        // A step that is only to be read ends with any click, so nothing else can be tried.
        if (step.Condition != TutorialClearCondition.Touch)
        {
            var (cell, dir) = domain.Adviser.GetMoves().FirstOrDefault(move => !step.ControlCells.Contains(move.Cell));
            yield return LessonHand.Move(domain, cell, dir);
            yield return Hand.Click(LessonHand.ButtonOf(step.Tool == ItemType.Eraser ? ItemType.Scissors : ItemType.Eraser));
            yield return Hand.Click(LessonHand.OnScreen(SceneNode.Find("UIRoot")!.Transform.FindBelow("StageMenuCanvas")!.FindBelow("MenuButton")!));
        }
        yield return Wait(SETTLING_SECONDS / 2);
        yield return play.Until(() => Describe(domain) == before, $"step {step.Id} of the lesson lets the player stray");
    }

    static IEnumerator Wait(float seconds)
    {
        for (var end = Time.Now + seconds; Time.Now < end;) yield return null;
    }

    /// <summary>Describes everything that a forbidden click or key could change.</summary>
    static string Describe(StageDomain domain) => string.Join(' ',
        domain.StageTutorial.ShownStep?.Id, domain.Stage.ActionCount, domain.Stage.DeployedTileCount, domain.Stage.IsPaused, Dialog.CurrentDialog,
        EntitySystem.GetSnapshotList<ItemButton>().Find(button => button.IsActive)?.ItemType);
}
