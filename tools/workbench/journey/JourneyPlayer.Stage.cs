using System.Collections;

namespace Workbench;

// Plays at the board.
sealed partial class JourneyPlayer
{
    /// <summary>How likely the player uses one of the three tools, at each move.</summary>
    const double WISH_FOR_TOOL = 0.01;

    /// <summary>How many visits are careless, and how often any move is then good enough. So lives run out now and then.</summary>
    const double TIREDNESS = 0.2, CARELESSNESS = 0.8;

    /// <summary>After how many losses in a day even a careless player takes care.</summary>
    const int LOSSES_TO_WAKE_UP = 10;

    /// <summary>How long a step of a lesson may take to end after its click or swipe.</summary>
    const float SECONDS_FOR_STEP = 2;

    readonly bool isHalfAsleep = random.NextDouble() < TIREDNESS;

    bool IsCareless => isHalfAsleep && diary.Losses < LOSSES_TO_WAKE_UP;

    static StageDomain? Domain => GameSystem.FindDomain<StageDomain>();

    static bool IsBoardReady => Domain is { StageTutorial.ShownStep: null } domain && domain.Stage is { IsStable: true, IsFinished: false }
        && StageInputModule.IsEnabled && !domain.StageTutorial.IsTutorialRunning && domain.Adviser.GetMoves().Any()
        && DialogModule.FocusedDialog == null;

    /// <summary>Makes the move that the automatic player would choose, with the mouse; in a careless visit, often any other.</summary>
    IEnumerator Move()
    {
        var domain = Domain!;
        if (domain.Stage.ActionCount == 0 && diary.Met.Add(domain.StageData.PlayInfo.StageId)) Photograph(domain.StageData.PlayInfo.StageId);
        if (domain.Adviser.GetBestPlay() is not var (cell, direction)) yield break;
        if (IsCareless && random.NextDouble() < CARELESSNESS)
        {
            (PointI, PointI)[] moves = [.. domain.Adviser.GetMoves()];
            (cell, direction) = moves[random.Next(moves.Length)];
        }
        if (GameSystem.FindModule<ItemModule>() is { IsArmed: true })
        {
            yield return Hand.Click(LessonHand.OnScreen(domain, cell));
            yield break;
        }
        if (random.NextDouble() < WISH_FOR_TOOL)
        {
            var tools = EntitySystem.GetSnapshotList<ItemButton>();
            yield return Hand.Click(LessonHand.OnScreen(tools[random.Next(tools.Count)].RootTr));
            yield break;
        }
        var turn = domain.TurnCounter.CurrentTurn;
        yield return LessonHand.Move(domain, cell, direction);
        if (domain.TurnCounter.CurrentTurn > turn) GetOn();
    }

    IEnumerator? FollowLesson() => Domain is { StageTutorial.ShownStep: { } step } domain ? FollowLesson(domain, step) : null;

    /// <summary>Does what a step shows. The next look brings another try, since a click in a window that changes is lost.</summary>
    IEnumerator FollowLesson(StageDomain domain, StageTutorialAction step)
    {
        yield return LessonHand.Follow(domain, step);
        for (var next = PlayClock.Now + SECONDS_FOR_STEP; domain.StageTutorial.ShownStep == step && PlayClock.Now < next;) yield return null;
        if (domain.StageTutorial.ShownStep != step) play.BePatient();
    }
}
