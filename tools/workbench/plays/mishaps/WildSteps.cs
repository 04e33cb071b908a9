using System.Collections;

namespace Workbench;

/// <summary>The steps of a player who clicks, drags and presses Escape at random, and those that bring calm afterwards.</summary>
static class WildSteps
{
    const float SECONDS_OF_CALM = 2, SECONDS_BETWEEN_ESCAPES = 1.5f;

    /// <summary>The most hours by which the date of the machine is changed, back or forth.</summary>
    const int MOST_HOURS_OFF = 48;

    const int MOST_DRAWS = 20;

    static readonly List<Graphic> hits = [];
    static readonly List<InputAssistant> controls = [];

    /// <summary>"wild 60 but LogOutButton Leave": makes 60 random gestures, chosen by the seed, but spares the named nodes.</summary>
    [PlayStep("wild")]
    static PlayAction Wild(PlayLine line) => Wild(line, withClock: false);

    /// <summary>Like "wild", but now and then the machine sleeps for hours or gets another date.</summary>
    [PlayStep("wilder")]
    static PlayAction Wilder(PlayLine line) => Wild(line, withClock: true);

    /// <summary>"get-on": goes from whatever the screen shows to a board and makes a move, as a sensible player would.</summary>
    [PlayStep("get-on")]
    static PlayAction GetOn(PlayLine line) => line.Bare(play =>
    {
        var seed = EngineRandom.Range(0, int.MaxValue);
        return new JourneyPlayer(play, new JourneyDiary(seed), Chance.FromSeed(seed), pictures: null).PlayOneMove();
    });

    static PlayAction Wild(PlayLine line, bool withClock)
    {
        if (line.Words is not [var first, .. var more] || !int.TryParse(first, out var gestures) || gestures < 1 || more is not ([] or ["but", _, ..]))
            throw line.Wants("a number of gestures, and perhaps 'but' and names of nodes");
        return play => Rage(play, gestures, withClock, [.. more.Skip(1)]);
    }

    /// <summary>
    /// "calm": closes dialogs, mailbox, settings and to-do list by Escape until none has come for a while, the input is free and no curtain moves.
    /// </summary>
    [PlayStep("calm")]
    static PlayAction Calm(PlayLine line) => line.Bare(CalmDown);

    static IEnumerator Rage(PlayRunner play, int gestures, bool withClock, string[] spared)
    {
        var size = (Screen.Width, Screen.Height);
        var random = new Random(EngineRandom.Range(0, int.MaxValue));
        for (var i = 0; i < gestures; i++)
        {
            play.BePatient();
            yield return random.Next(50) == 0 ? Disturbance(play, random, withClock) : Gesture(random, spared);
            for (var pause = random.Next(4) == 0 ? random.Next(60) : random.Next(5); pause > 0; pause--) yield return null;
        }
        // Waits for the old size, since a real window takes its time, and the next click must not aim by the wrong one.
        yield return InputSteps.Resize(play, size.Width, size.Height);
    }

    /// <summary>Disturbs the game by something that happens to its window or the machine.</summary>
    static IEnumerator Disturbance(PlayRunner play, Random random, bool withClock)
    {
        switch (random.Next(withClock ? 4 : 2))
        {
            case 0:
                Screen.WantedSize = (random.Next(480, 2560), random.Next(270, 1440));
                // The next gesture must find things at their new places.
                for (var frames = 3; frames > 0; frames--) yield return null;
                break;
            case 1:
                play.Host?.SetInFront(false);
                for (var frames = random.Next(1, 120); frames > 0; frames--) yield return Hand.Busy;
                play.Host?.SetInFront(true);
                break;
            case 2:
                Time.Skip(TimeSpan.FromHours(MOST_HOURS_OFF * random.NextDouble()));
                break;
            case 3:
                Time.UtcNow += TimeSpan.FromHours(MOST_HOURS_OFF * (random.NextDouble() * 2 - 1));
                break;
        }
        yield return null;
    }

    static IEnumerator Gesture(Random random, string[] spared)
    {
        var place = random.Next(4) > 0 && AnyControl(random) is { } control ? control : Anywhere(random);
        // The question whether to leave the game is always answered with no.
        if (AsksToQuit() || IsSpared(place, spared)) return Hand.Press(KeyCode.Escape);
        return random.Next(100) switch
        {
            < 12 => Hand.Press(KeyCode.Escape),
            < 22 => Hand.Drag(place, Anywhere(random), 0.05f + random.NextSingle() / 4),
            < 27 => Hand.Wheel(place, random.Next(-3, 4)),
            < 42 => Hand.Click(place, times: 2),
            _ => Hand.Click(place)
        };
    }

    static Vector2 Anywhere(Random random) => new(random.Next(Screen.Width), random.Next(Screen.Height));

    /// <summary>
    /// The middle of a random control that nothing covers; null when none was found. Only some are tried, as testing all of them takes
    /// longer than the gesture.
    /// </summary>
    static Vector2? AnyControl(Random random)
    {
        SceneNode.AllActive(controls);
        for (var draw = 0; draw < MOST_DRAWS && controls.Count > 0; draw++)
        {
            var control = controls[random.Next(controls.Count)];
            var place = PlayTarget.Centre(control.Node);
            if (PlayTarget.Cover(control.Node, place) != null) continue;
            Nevers.Check(control);
            return place;
        }
        return null;
    }

    internal static bool AsksToQuit() => DialogModule.FocusedDialog is BasicDialog dialog && dialog.Content == I18N.GetText("desc_gameEndDesc");

    static bool IsSpared(Vector2 place, string[] spared)
    {
        hits.Clear();
        EventSystem.HitTest(place, hits);
        return hits is [var front, ..] && front.Transform.GetFullName().Split('/').Intersect(spared).Any();
    }

    static IEnumerator CalmDown(PlayRunner play)
    {
        var nextEscape = 0f;
        for (var calmSince = PlayClock.Now; PlayClock.Now < calmSince + SECONDS_OF_CALM;)
        {
            if (FindUnrest() is { } unrest)
            {
                play.Obstacle = unrest;
                calmSince = PlayClock.Now;
            }
            if ((DialogModule.FocusedDialog is { IsVisible: true } || IsListOpen) && PlayClock.Now >= nextEscape)
            {
                yield return Hand.Press(KeyCode.Escape);
                nextEscape = PlayClock.Now + SECONDS_BETWEEN_ESCAPES;
            }
            yield return null;
        }
        // In the resting town, all counters must agree with the server.
        if (GameSystem.FindModule<AppStateModule>() is { CurrentState: AppStateModule.State.Town }) yield return play.UntilClear(() => BookValues.Books() is var books and not "even" ? books : null);
    }

    /// <summary>Whether one of the town's screens is open that Escape closes, but that are no dialogs.</summary>
    static bool IsListOpen => GameSystem.FindModule<TownPopupSequenceModule>()?.AnyCustomDialogVisible() == true;

    static string? FindUnrest() =>
        GameSystem.FindModule<InputBlockModule>() is { IsBlocked: true } ? "the input stays blocked"
        : TransitionManager.OnTransition || GameSystem.FindModule<TransitionModule>() is { IsInTransit: true } ? "the curtain stays"
        : DialogModule.FocusedDialog is { } dialog ? $"{dialog} stays"
        : IsListOpen ? "mailbox, settings or to-do list stay open"
        : null;
}
