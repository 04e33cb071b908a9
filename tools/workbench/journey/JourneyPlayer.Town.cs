using System.Collections;

namespace Workbench;

// In the town, once nothing else wants the player.
sealed partial class JourneyPlayer
{
    const double CURIOSITY = 0.15, INTERRUPTION = 0.06;

    const float SECONDS_TO_OPEN = 1;

    /// <summary>What came by itself since the town was entered.</summary>
    readonly HashSet<string> popUps = [];
    int starsAtLastLook = -1;
    bool isArriving;

    static bool IsTownFree => TownPopupSequenceModule.IsSequenceEnd() && !TownTutorial.IsLeading() && StoryValues.Town() == "free"
        && !GameSystem.FindModule<DialogModule>()!.AnyVisible() && PlayTarget.Find("TownMenuCanvas/PlayStage") is { } button
        && PlayTarget.Cover(button, PlayTarget.Centre(button)) == null;

    IEnumerator? ChooseErrand(List<SceneNode> controls)
    {
        known.Clear();
        tries.Clear();
        clicks.Clear();
        NoteArrival();
        if (SyncResources.Star != starsAtLastLook && SyncResources.Star > 0 && Find("StoryQuest") is { } list)
        {
            starsAtLastLook = SyncResources.Star;
            return Open(list);
        }
        if (random.NextDouble() < CURIOSITY && controls.FindAll(control => control.Name is not ("PlayStage" or "StoryQuest")) is [_, ..] others)
            return Open(others[random.Next(others.Count)]);
        if (diary.Wins < diary.WinsWanted && Heart.CanUse(1) && random.NextDouble() > INTERRUPTION) return Open(Find("PlayStage")!);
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

    IEnumerator GoHome()
    {
        yield return UntilBooksAreEven();
        isTired = true;
    }

    IEnumerator UntilBooksAreEven() => play.UntilClear(() => BookValues.Books() is not "even" and var difference ? $"the books are not even: {difference}" : null);

    void NoteArrival()
    {
        if (!isArriving) return;
        isArriving = false;
        popUps.RemoveWhere(screen => screen.EndsWith("Canvas", StringComparison.Ordinal) || screen == "StageResult");
        diary.PopUps.Add(popUps.Count);
        popUps.Clear();
    }
}
