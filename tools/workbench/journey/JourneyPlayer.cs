using System.Collections;

namespace Workbench;

/// <summary>
/// Looks at the screen a few times a second and does what a person would: reads on, follows arrows, makes a move, tries what a new screen
/// offers, and leaves it again. When nothing else happens in the town it finds itself something to do, and at last plays a stage.
/// </summary>
/// <param name="pictures">The folder for a picture of everything that is met for the first time; null for none.</param>
sealed partial class JourneyPlayer(PlayRunner play, JourneyDiary diary, Random random, string? pictures)
{
    const float SECONDS_BETWEEN_LOOKS = 0.3f;

    /// <summary>The seconds after which a player without anything to click on clicks anywhere, which closes most texts.</summary>
    const float SECONDS_OF_PATIENCE = 1.5f;

    /// <summary>How likely a scene is skipped, at each of its lines.</summary>
    const double IMPATIENCE = 0.01;

    /// <summary>How many seconds nothing may happen, on top of the usual patience of a step.</summary>
    const float LONGEST_SILENCE = 30;

    /// <summary>How many clicks without a move, a quest or a new day count as walking in circles.</summary>
    const int MOST_IDLE_CLICKS = 250;

    string before = "";
    float silentSince;
    int idleClicks;
    bool hasMoved, hasClicked;

    /// <summary>True when the player has had enough, and the visit ends.</summary>
    bool isTired;

    /// <summary>Counts moves, errands that were begun in the free town, and clicks that have changed the screen.</summary>
    public int Successes { get; private set; }

    public static string Account =>
        $"stage {SyncResources.StageNumber}, episode {StoryValues.Episode()}, {SyncResources.Star} stars, {SyncResources.Coin} coins, "
        + $"{SyncResources.EventTicket} tickets ({UserRecord.Get(UserRecordType.UseEventTicket).IntArg} spent)";

    static AppStateModule? States => GameSystem.FindModule<AppStateModule>();

    public IEnumerator Play()
    {
        GameSystem.Dispatcher.RegisterMethods(new JourneyLedger(diary));
        while (!isTired) yield return LookAndAct();
    }

    /// <summary>Goes from whatever the screen shows to a board, and makes one move there.</summary>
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
        // A dialog may lie above a scene, when Escape was pressed just before that began: its question comes first.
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

        // Goes from the last step to the first, as the clothes may have been chosen already.
        IEnumerator? ChooseClothes() => (Find("ExitButton") ?? Find("OkButton") ?? Find("Collider")) is { } next ? Click(next) : null;
    }

    /// <summary>Whether the screen has just changed and may still be opening. The same one for too long is a dead end.</summary>
    bool IsNew(List<SceneNode> controls)
    {
        var now = $"{States?.CurrentState} {DialogModule.FocusedDialog?.TemplateName} {string.Join(' ', controls.Select(control => control.Name))}";
        play.Obstacle = $"nothing helps here: {now}";
        if (now == before) return false;
        if (hasClicked) Successes++;
        hasClicked = false;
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
        if (++idleClicks > MOST_IDLE_CLICKS) play.Fail($"{idleClicks} clicks lead nowhere: {before}");
        Tell($"click {control.Transform.GetFullName()}");
        hasClicked = true;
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
        Successes++;
        idleClicks = 0;
        clicks.Clear();
        play.BePatient(LONGEST_SILENCE);
    }
}
