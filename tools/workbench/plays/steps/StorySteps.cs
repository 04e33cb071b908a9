using System.Collections;

namespace Workbench;

/// <summary>The steps for the to-do list and the choices of the story.</summary>
static class StorySteps
{
    const string START_BUTTON = "TownStoryDialogV2/StartStoryQuest", MENU_BUTTON = "TownMenuCanvas/StoryQuest";
    const float SECONDS_FOR_A_PICTURE = 1;

    static readonly Dictionary<TownTutorial.Kind, string> pointedAt = new()
    {
        [TownTutorial.Kind.QuestMenuFocusStartForced] = MENU_BUTTON,
        [TownTutorial.Kind.QuestSelectForced] = START_BUTTON,
        [TownTutorial.Kind.WardrobeMenuFocusStartForced] = "TownMenuCanvas/Wardrobe",
        [TownTutorial.Kind.SelectWardrobe] = "TutorialTextBox/Touch",
        [TownTutorial.Kind.SelectWardrobeConfirm] = "BottomButtons/OkButton",
    };

    /// <summary>
    /// "quest 3 [FOLDER]": does so many quests, always the first of the list, and watches their scenes. Ends when the last of them is
    /// recorded as done.
    /// </summary>
    [PlayStep("quest")]
    static PlayAction Quest(PlayLine line)
    {
        if (line.Words is not [var first, ..] || !int.TryParse(first, out var count)) throw line.Wants("a count, and perhaps a folder for pictures");
        return play => DoQuests(play, count, folder: line.Words.ElementAtOrDefault(1));
    }

    /// <summary>"choose [PREFIX]": takes the first of the clothes that a scene offers, without a photo.</summary>
    [PlayStep("choose")]
    static PlayAction Choose(PlayLine line) => play => ChooseFirst(play, line.Rest);

    /// <summary>
    /// "follow-tutorial": clicks whatever the tutorial points at, from any of its steps on, until that is the play button.
    /// </summary>
    [PlayStep("follow-tutorial")]
    static PlayAction FollowTutorial(PlayLine line) => Follow;

    /// <summary>"first-list": opens the simpler to-do list, which the game itself never shows.</summary>
    [PlayStep("first-list")]
    static PlayAction FirstList(PlayLine line) => _ => PlayRoutine.Once(() =>
    {
        if (GameSystem.FindModule<TownStoryDialog>() == null) VarnokModuleGroup.Town.Add(new TownStoryDialog(), ModulePriority.Default);
        TownStoryDialog.ShowDialog(delay: 0);
    });

    internal static IEnumerator ChooseFirst(PlayRunner play, string prefix)
    {
        foreach (var button in (string[])["ClothSelectionCanvas/Collider", "ClothSelectionCanvas/OkButton", "CutsceneMenu/ExitButton"])
        {
            yield return InputSteps.AtNode(play, button, place => Photograph(prefix, button));
            yield return InputSteps.AtNode(play, button, place => Hand.Click(place));
        }
        yield return play.Until(() => !PlayTarget.Shows("ClothSelectionCanvas"), "the choice stays");
    }

    static IEnumerator Photograph(string prefix, string button)
    {
        if (prefix.Length == 0 || Application.CommandLine.Contains("--headless")) yield break;
        yield return PlayClock.Wait(SECONDS_FOR_A_PICTURE);
        ScreenCapture.Save($"{prefix}-{Path.GetFileName(button)}.png");
        yield return null;
    }

    static IEnumerator Follow(PlayRunner play)
    {
        while (TownTutorial.GetCurrentKind() is var step && (step != TownTutorial.Kind.StagePlayButtonFocusStartForced || !CanClick("TownMenuCanvas/PlayStage")))
        {
            play.Obstacle = $"the tutorial stays at {step}";
            if (!pointedAt.TryGetValue(step, out var path) || !CanClick(path)) yield return null;
            else yield return Hand.Click(PlayTarget.Centre(PlayTarget.Find(path)!));
            if (TownTutorial.GetCurrentKind() != step) play.BePatient();
        }
    }

    static IEnumerator DoQuests(PlayRunner play, int count, string? folder)
    {
        for (var i = 0; i < count; i++)
        {
            yield return OpenList(play);
            var button = PlayTarget.Find(START_BUTTON)!;
            var questId = button.GetComponentInParent<ListViewTownStoryComponentV2>()!.QuestId;
            yield return Hand.Click(PlayTarget.Centre(button));
            yield return SceneSteps.Watch(play, folder == null ? "" : $"{folder}/{questId}");
            yield return play.Until(() => !StoryStorage.CurrentQuests.Contains(questId), $"{questId} is not cleared");
            play.BePatient();
        }
    }

    /// <summary>Opens the to-do list by a click, unless it opens by itself.</summary>
    static IEnumerator OpenList(PlayRunner play)
    {
        yield return play.Until(() => GameSystem.FindModule<TownStoryDialogV2>() != null, "this is not the town");
        var list = GameSystem.FindModule<TownStoryDialogV2>()!;
        while (!(list.IsInteractable() && CanClick(START_BUTTON)))
        {
            play.Obstacle = "no quest can be clicked";
            var isButtonThere = GameSystem.FindModule<TownMenu>()!.GetMenuState(MenuType.StoryQuest) == MenuEntity.State.Show;
            yield return !list.IsBusy && isButtonThere && CanClick(MENU_BUTTON) ? Hand.Click(PlayTarget.Centre(PlayTarget.Find(MENU_BUTTON)!)) : null;
        }
    }

    static bool CanClick(string path) => PlayTarget.Find(path) is { } node && PlayTarget.Cover(node, PlayTarget.Centre(node)) == null;
}
