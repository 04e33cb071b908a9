using System.Collections;

namespace Workbench;

// Moves in the town, while nothing else wants the player's attention.
sealed partial class JourneyPlayer
{
    const double CURIOSITY = 0.15, INTERRUPTION = 0.06, BOREDOM = 0.25;

    /// <summary>The part of the picture in which the town isn't covered, in pixels of 1280 x 720.</summary>
    const int LEFT = 200, RIGHT = 1080, TOP = 150, BOTTOM = 570;

    const float SECONDS_TO_OPEN = 1;
    const int TICKETS_FOR_A_DRESS = 10;

    /// <summary>The screens that have opened by themselves since the player entered the town.</summary>
    readonly HashSet<string> popUps = [];
    int starsAtLastLook = -1, ticketsAtLastLook;
    bool isArriving;

    /// <summary>Whether the player has already seen what the play button says without lives.</summary>
    bool hasSeenNoLives;

    /// <summary>The buttons that lead to a stage, in the town and in the photo studio.</summary>
    static readonly string[] playButtons = ["PlayStage", "PlayNonstopEvent"];

    static bool IsTownFree(List<SceneNode> controls) => TownPopupSequenceModule.IsSequenceEnd() && !TownTutorial.IsLeading() && StoryValues.Town() == "free"
        && !GameSystem.FindModule<DialogModule>()!.AnyVisible() && controls.Exists(control => playButtons.Contains(control.Name));

    IEnumerator? ChooseErrand(List<SceneNode> controls)
    {
        Successes++;
        known.Clear();
        tries.Clear();
        clicks.Clear();
        if (isArriving) NoteArrival();
        MeetPlace();
        if (SyncResources.Star != starsAtLastLook && SyncResources.Star > 0 && Find("StoryQuest") is { } list)
        {
            starsAtLastLook = SyncResources.Star;
            return Open(list);
        }
        ticketsAtLastLook = Math.Min(ticketsAtLastLook, SyncResources.EventTicket);
        if (SyncResources.EventTicket >= ticketsAtLastLook + TICKETS_FOR_A_DRESS && Find("Wardrobe") is { } wardrobe)
        {
            ticketsAtLastLook = SyncResources.EventTicket;
            return Open(wardrobe);
        }
        if (FindStairs() is { } stairs && random.Next(2) == 0) return Tap(stairs);
        if (random.NextDouble() < CURIOSITY) return random.Next(2) == 0 ? LookAround() : Tap(AnyPlace());
        if (random.NextDouble() < CURIOSITY && controls.FindAll(control => !playButtons.Contains(control.Name) && control.Name is not ("TownPanel" or "StoryQuest")) is [_, ..] others)
            return Open(others[random.Next(others.Count)]);
        if (Find("PlayNonstopEvent") is { } film) return Open(BatteryPack.CanUse(1) && random.NextDouble() > BOREDOM ? film : Find("Back")!);
        // A careless player goes on until there are no lives left.
        var wantsToPlay = diary.Wins < diary.WinsWanted || IsCareless;
        if (wantsToPlay && (Heart.CanUse(1) || !hasSeenNoLives) && random.NextDouble() > INTERRUPTION)
        {
            hasSeenNoLives = !Heart.CanUse(1);
            return Open(Find("PlayStage")!);
        }
        if (!Heart.CanUse(1)) diary.WaitsForLives++;
        return GoHome();

        SceneNode? Find(string name) => controls.Find(control => control.Name == name);
    }

    IEnumerator Open(SceneNode button)
    {
        yield return UntilBooksAreEven();
        yield return Click(button);
        for (var end = Time.UnscaledNow + SECONDS_TO_OPEN; Time.UnscaledNow < end;) yield return null;
    }

    /// <summary>Clicks a place in the town, such as people, props, or arrows to other maps.</summary>
    static IEnumerator Tap(Vector2 place)
    {
        yield return Hand.Click(place);
        for (var end = Time.UnscaledNow + SECONDS_TO_OPEN; Time.UnscaledNow < end;) yield return null;
    }

    /// <summary>Drags the view up or down, as the far end of a house may have stairs.</summary>
    IEnumerator LookAround()
    {
        var (from, to) = random.Next(2) == 0 ? (TOP, BOTTOM) : (BOTTOM, TOP);
        return Hand.Drag(PlayTarget.FromPicture(random.Next(LEFT, RIGHT), from), PlayTarget.FromPicture(random.Next(LEFT, RIGHT), to), SECONDS_TO_OPEN);
    }

    Vector2 AnyPlace() => PlayTarget.FromPicture(random.Next(LEFT, RIGHT), random.Next(TOP, BOTTOM));

    /// <summary>Finds the arrow over stairs, unless menus cover it. It is no control, since the town itself handles clicks on it.</summary>
    static Vector2? FindStairs()
    {
        var drifting = new List<Drift>();
        SceneNode.AllActive(drifting);
        if (drifting.Find(drift => drift.Transform.Parent is { Parent.Name: "PortalGroup" }) is not { } arrow) return null;
        var (place, from, to) = (PlayTarget.Centre(arrow.Node), PlayTarget.FromPicture(LEFT, TOP), PlayTarget.FromPicture(RIGHT, BOTTOM));
        return Vector2.Clamp(place, Vector2.Min(from, to), Vector2.Max(from, to)) == place ? place : null;
    }

    IEnumerator GoHome()
    {
        yield return UntilBooksAreEven();
        isTired = true;
    }

    /// <summary>Waits until server, game and status bar agree. Reports whose sender has failed on purpose wait for the next one, or the next login.</summary>
    IEnumerator UntilBooksAreEven() => play.UntilClear(() =>
        Chore.Advancing != null && SyncStorage.Requests.Count > 0 ? null
        : BookValues.Books() is not "even" and var difference ? $"the books are not even: {difference}"
        : null);

    void ExpectArrival()
    {
        isArriving = true;
        popUps.Clear();
    }

    void NoteArrival()
    {
        isArriving = false;
        if (GameSystem.FindModule<StageProgressModule>()!.AreMainStagesCleared) Meet("the end of the stages");
        if (StoryQuest.IsAllQuestCleared()) Meet("the end of the story");
        NoteSaves();
        popUps.RemoveWhere(screen => screen.EndsWith("Canvas", StringComparison.Ordinal) || screen == nameof(BackgroundDialog));
        diary.PopUps.Add(popUps.Count);
        Tell($"arrival with {string.Join(", ", popUps.DefaultIfEmpty("nothing"))}");
        popUps.Clear();
    }

    /// <summary>Notes the map that the player is on, even when only a scene leads there.</summary>
    void MeetPlace()
    {
        if (GameSystem.FindModule<TownModule>() is { CurrentMap: { Length: > 0 } map } && diary.Meet(map)) Photograph(map);
    }

    /// <summary>Notes the lessons and offers that the game's saves remember.</summary>
    void NoteSaves()
    {
        diary.Met.UnionWith(GameDB.TutorialGimmickTable.Rows.Select(row => row.TutorialGimmick).Where(Tutorial.IsGimmickCleared).Select(JourneyDiary.Lesson));
        var offers = GameSystem.FindModule<SpecialOfferModule>()!;
        diary.Met.UnionWith(offers.SpecialOfferArgsDic.Keys.Where(offers.IsShownOffer).Select(JourneyDiary.Offer));
    }
}
