using System.Collections;

namespace Workbench;

// At the board.
sealed partial class JourneyPlayer
{
    static StageDomain? Domain => GameSystem.FindDomain<StageDomain>();

    static bool IsBoardReady => Domain is { StageTutorial.ShownStep: null } domain && domain.Stage is { IsStable: true, IsFinished: false }
        && StageInputModule.IsEnabled && !domain.StageTutorial.IsTutorialRunning && domain.Adviser.GetMoves().Any()
        && DialogModule.FocusedDialog == null;

    /// <summary>The move that the automatic player would make, by the mouse.</summary>
    IEnumerator Move()
    {
        var domain = Domain!;
        var turn = domain.TurnCounter.CurrentTurn;
        if (domain.Adviser.GetBestPlay() is not var (cell, direction)) yield break;
        yield return LessonHand.Move(domain, cell, direction);
        if (domain.TurnCounter.CurrentTurn > turn) GetOn();
    }

    IEnumerator? FollowLesson() => Domain is { StageTutorial.ShownStep: { } step } ? LessonSteps.FollowStep(play, step) : null;
}
