using System.Collections;
using System.Text.RegularExpressions;

namespace Varnok;

// This part plays the cutscenes of quests. Each of them plays once.
public partial class StoryQuest
{
    public const string FIRST_CUTSCENE_NAME = "tc_st01e01s00";
    const string TOWN_CUTSCENE_DATA_PREIFX = "tc";
    const string TAG = nameof(StoryQuest);

    [Injection] readonly TownCutscene townCutscene = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;

    /// <summary>Looks for new quests, plays the cutscenes that announce them, and marks the story's button.</summary>
    public IEnumerator UpdateUnlockableQuest()
    {
        if (!UpdateUnlockableQuestImpl()) yield break;

        // The only cutscene that announces a quest is the homecoming, which belongs to the tutorial.
        if (!GameSystem.IsConfigOn(TownTutorial.SKIP_SWITCH))
            foreach (var quest in NewUnlockableQuests.ToList())
                yield return PlayCutscene(quest.UnlockCutscene, onClearQuestId: null);
        new StoryQuestMenu.SetNewMarkStatusCall { IsActive = true }.Dispatch();
    }

    /// <summary>Plays the cutscenes that are due, as one series.</summary>
    /// <param name="onClearQuestId">A quest that already counts as done.</param>
    public IEnumerator PlayCutscene(List<string> cutscenes, string? onClearQuestId)
    {
        var playable = new List<string>();
        foreach (var id in cutscenes.Where(IsTownCutscene))
            if (IsDue(id, onClearQuestId)) playable.Add(id);
            else new PlayCutsceneFailed { CutsceneId = id }.Dispatch();
        if (playable.Count == 0) yield break;

        ShowMenus(isShown: false);
        yield return AtEnd.GiveBack(() => ShowMenus(isShown: true));
        foreach (var (index, id) in playable.Index())
        {
            var isLast = index == playable.Count - 1;
            var end = townCutscene.Play(
                id, isFirst: index == 0, isLast, useSkipButton: true, useAutoPlayToggle: true, () => ProcessCutscenePlayed(id, isLast));
            if (end != null) yield return end;
            else new PlayCutsceneFailed { CutsceneId = id }.Dispatch();
        }
    }

    /// <summary>Saves everything that a cutscene has changed. Called behind the curtain that ends it.</summary>
    public void ProcessCutscenePlayed(string cutsceneId, bool isLast)
    {
        if (GameSystem.FindModule<WardrobeModule>() is { } wardrobe) wardrobe.ExecuteReserves();
        else EngineConsole.Error("WardrobeModule not found");
        foreach (var character in characterViewModule.GetCharacters()) character.UpdateCharacterParts(refreshRig: false);
        GameDB.TownCutsceneTable.Find(cutsceneId)?.CharacterArrangement.ForEach(CharacterViewModule.SaveCharacterArrangementInfo);
        StoryStorage.SeenCutscenes.Add(cutsceneId);

        // These are saved at once, because a cutscene that was seen never offers its costumes again.
        StorageModule.SaveNow<CostumeStorage>();
        StorageModule.SaveNow<StoryStorage>();
        StorageModule.SaveNow<BasicStorage>();
        if (isLast)
        {
            townModule.ReapplyCurrentTownCharacter();
            TownCameraController.FocusDefaultCharacterInstantly();
        }
        new PlayCutsceneCompleted { CutsceneId = cutsceneId }.Dispatch();
    }

    [GeneratedRegex(@"^(?<prefix>\D+)_.+$")]
    private static partial Regex CutsceneId { get; }

    static bool IsTownCutscene(string id) =>
        CutsceneId.Match(id).Groups["prefix"].Value.Equals(TOWN_CUTSCENE_DATA_PREIFX, StringComparison.OrdinalIgnoreCase);

    static bool IsDue(string cutsceneId, string? onClearQuestId) =>
        !StoryStorage.SeenCutscenes.Contains(cutsceneId) && GameDB.TownCutsceneTable.Find(cutsceneId) is { } row
        && row.Condition.TrueForAll(quest => Cleared.Contains(quest) || quest == onClearQuestId);

    static void ShowMenus(bool isShown) => TownHud.SetVisible(TAG, isShown);

    /// <summary>Plays the first cutscene, with the raffle. It isn't recorded, so it plays again until the first stage is won.</summary>
    IEnumerator PlayFirstCutscene()
    {
        questGroupModule.DecideQuestGroup(chapterNumber: 1, episodeNumber: 1);
        var end = townCutscene.Play(FIRST_CUTSCENE_NAME, isFirst: true, isLast: true, useSkipButton: false, useAutoPlayToggle: true);
        if (end != null) yield return end;

        // The cutscene itself opens the curtain of the arrival, unless its script is damaged.
        if (TransitionManager.OnTransition) yield return TransitionManager.TransitionOffWithWaiting();
        if (end != null) new PlayCutsceneCompleted { CutsceneId = FIRST_CUTSCENE_NAME }.Dispatch();
        else new PlayCutsceneFailed { CutsceneId = FIRST_CUTSCENE_NAME }.Dispatch();
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(UpdateUnlockableQuestCall call) => TownTutorial.IsFirstCutscene() ? PlayFirstCutscene() : UpdateUnlockableQuest();
}
