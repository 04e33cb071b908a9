using System.Collections;

namespace Workbench;

/// <summary>
/// Looks at the screen a few times a second and does what a person would: reads on, follows whoever points at something, makes a move,
/// tries what a new screen offers, and leaves it again. In the free town it goes on errands, and at last into a stage.
/// </summary>
/// <param name="pictures">A folder for a picture of everything that is met for the first time.</param>
sealed partial class JourneyPlayer(PlayRunner play, JourneyDiary diary, Random random, string? pictures)
{
    const float SECONDS_BETWEEN_LOOKS = 0.3f;

    /// <summary>With nothing to click on, somebody clicks anywhere after so long: most texts go away by that.</summary>
    const float SECONDS_OF_PATIENCE = 1.5f;

    /// <summary>How likely a scene is skipped, at each of its lines.</summary>
    const double IMPATIENCE = 0.01;

    /// <summary>How long nothing may happen, in seconds on top of the patience of any step.</summary>
    const float LONGEST_SILENCE = 30;

    /// <summary>So many clicks without a move, a quest or a new day are a walk in circles.</summary>
    const int MOST_IDLE_CLICKS = 250;

    string before = "";
    float silentSince;
    int idleClicks;
    bool hasMoved;

    /// <summary>The player has had enough, and the visit ends.</summary>
    bool isTired;

    public static string Account =>
        $"stage {SyncResources.StageNumber}, episode {StoryValues.Episode()}, {SyncResources.Star} stars, {SyncResources.Coin} coins, "
        + $"{SyncResources.EventTicket} tickets ({UserRecord.Get(UserRecordType.UseEventTicket).IntArg} spent)";

    static AppStateModule? States => GameSystem.FindModule<AppStateModule>();

    public IEnumerator Play()
    {
        GameSystem.Dispatcher.RegisterMethods(new JourneyLedger(diary));
        while (!isTired) yield return LookAndAct();
    }

    /// <summary>From whatever the screen shows to a board, until that has taken a move.</summary>
    public IEnumerator PlayOneMove()
    {
        while (!hasMoved) yield return LookAndAct();
    }

    IEnumerator LookAndAct()
    {
        for (var next = Time.UnscaledNow + SECONDS_BETWEEN_LOOKS; Time.UnscaledNow < next && !IsBoardReady;) yield return null;
        if (IsBoardReady) yield return Move();
        else if (Decide() is { } action) yield return action;
    }

    IEnumerator? Decide()
    {
        if (FollowLesson() is { } lesson) return lesson;
        var controls = PlayTarget.OpenControls();
        if (IsNew(controls)) return null;
        if (PlayTarget.Shows("ClothSelectionCanvas") && !WildSteps.AsksToQuit()) return ChooseClothes();
        if (States is { CurrentState: not AppStateModule.State.Town }) ExpectArrival();
        // A dialog may lie over a scene: whoever pressed Escape just before it has the question there.
        if (GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } scenes && DialogModule.FocusedDialog is not { IsVisible: true })
        {
            MeetPlace();
            if (isArriving && scenes.LastEventCutscene.Length > 0) Meet(scenes.LastEventCutscene);
            return random.NextDouble() < IMPATIENCE && Find("SkipButton") is { } skip ? Click(skip) : ReadOn();
        }
        if (FindPointedAt(controls) is { } target) return Click(target);
        if (IsTownFree(controls)) return ChooseErrand(controls);
        return Look(controls) ?? (Time.UnscaledNow > silentSince + SECONDS_OF_PATIENCE ? ReadOn() : null);

        SceneNode? Find(string name) => controls.Find(control => control.Name == name);

        // The last steps first: the choice may have been made already.
        IEnumerator? ChooseClothes() => (Find("ExitButton") ?? Find("OkButton") ?? Find("Collider")) is { } next ? Click(next) : null;
    }

    /// <summary>What has just come may still be opening. The same screen for too long, whatever is clicked, is a dead end.</summary>
    bool IsNew(List<SceneNode> controls)
    {
        var now = $"{States?.CurrentState} {DialogModule.FocusedDialog?.TemplateName} {string.Join(' ', controls.Select(control => control.Name))}";
        play.Obstacle = $"nothing helps here: {now}";
        if (now == before) return false;
        before = now;
        silentSince = Time.UnscaledNow;
        play.BePatient(LONGEST_SILENCE);
        return true;
    }

    IEnumerator ReadOn()
    {
        silentSince = Time.UnscaledNow;
        return Hand.Click(PlayTarget.FromPicture(640, random.Next(2) == 0 ? 640 : 80));
    }

    IEnumerator Click(SceneNode control)
    {
        if (++idleClicks > MOST_IDLE_CLICKS) EngineConsole.Error($"{idleClicks} clicks lead nowhere: {before}");
        Tell($"click {control.Transform.GetFullName()}");
        clicks[control] = clicks.GetValueOrDefault(control) + 1;
        return Hand.Click(PlayTarget.Centre(control));
    }

    void Meet(string name)
    {
        if (isArriving && !isCurious) popUps.Add(name);
        if (diary.Meet(name)) Photograph(name);
    }

    void Photograph(string name)
    {
        if (pictures != null) ScreenCapture.Save(Path.Combine(pictures, $"{diary.Met.Count:000}-{name}.png"));
    }

    static void Tell(string what)
    {
        if (Application.CommandLine.Contains("--verbose")) Console.WriteLine($"  {what}");
    }

    void GetOn()
    {
        hasMoved = true;
        idleClicks = 0;
        clicks.Clear();
        play.BePatient(LONGEST_SILENCE);
    }
}
