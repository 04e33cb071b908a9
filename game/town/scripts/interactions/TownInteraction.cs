using System.Collections;

namespace Varnok;

/// <summary>
/// Plays small scenes between the cutscenes: a chat at a prop, a word after a stage, an animal's walk. Only one of each type plays at a
/// time, and no two share a character.
/// </summary>
public partial class TownInteraction : Module
{
    public const float AUTO_PLAY_TRY_TERM = 8, AUTO_PLAY_PROBABILITY = 0.6f;
    public const string LEVEL_CLEAR_HARD_INTERACTION = "event_level_clear_hard", LEVEL_CLEAR_FAIL_INTERACTION = "event_level_clear_fail";

    /// <summary>How many losses in a row make the next win a hard one, and after how many the partners comfort the player.</summary>
    public const int LEVEL_CLEAR_HARD_PLAY_COUNT = 5, LEVEL_CLEAR_FAIL_PLAY_COUNT = 5;

    /// <summary>The "PropName" of the event interaction that plays when the player next arrives in the town.</summary>
    public static string? ReservedInteraction;

    [SceneObject("2DRoot/GridMap")] readonly GridMap gridMap = null!;

    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly StoryQuest storyQuest = null!;

    [Managed] Chore? autoPlayChore, selectionChore;

    readonly HashSet<AutoPlayLock> autoPlayLocks = [];
    readonly Dictionary<InteractionType, RunningInteraction> runningInteractions = [];

    /// <summary>The scripts that were read so far; null for one that is missing or damaged.</summary>
    readonly Dictionary<string, Script?> scripts = [];
    readonly List<string> playableFiles = [];

    /// <summary>The reasons why no interaction starts by itself.</summary>
    public enum AutoPlayLock { CharacterSelection, TownCutscene, WorldMap, Tutorial, CharacterHidden, ChangeMap }

    public class StopInteractionCall : MessageBase
    {
        public InteractionType InteractionType;
    }

    /// <summary>Plays a script that somebody is working on, and brings in the characters that it needs.</summary>
    public class TestPlayCall : MessageBase
    {
        public TownInteractionData? InteractionData;
    }

    sealed record Script(TownInteractionData Data, List<string> Characters);

    bool IsPlayable => autoPlayLocks.Count == 0;

    /// <summary>Returns the character that an action needs, also for the camera; empty for a camera that moves to a place.</summary>
    public static string? ExtractCharacterIdFromAction(TownInteractionAction action) =>
        (action as TownInteractionCharacterAction)?.CharacterId ?? (action as TownInteractionCameraAction)?.TargetCharacter;

    public static List<string> GetAllCharacterIds(TownInteractionData targetData) =>
        [.. targetData.GetActionList().Select(ExtractCharacterIdFromAction).OfType<string>().Distinct()];

    public override void OnRegistered() => autoPlayChore = Chore.Execute(PlayAuto);

    public override void OnUnregistering() => StopAll();

    public override void Update()
    {
        if (IsPlayable) KeepAlwaysPlaying();
    }

    /// <summary>Plays one of the interaction's scripts whose characters are there and free. Returns false if there is none.</summary>
    public bool PlayRandom(string interactionId)
    {
        if (!IsPlayableInteraction(interactionId)) return false;
        var row = GameDB.TownInteractionTable.IdMap[interactionId];
        playableFiles.Clear();
        foreach (var file in row.File)
            if (IsPlayableFile(row.InteractionType, file))
                playableFiles.Add(file);
        if (playableFiles.Count == 0) return false;
        Play(interactionId, row.InteractionType, Pick(playableFiles));
        return true;
    }

    public void Play(string interactionId, InteractionType interactionType, string fileName) =>
        Play(interactionId, interactionType, FindScript(fileName)?.Data ?? new());

    /// <summary>Plays a script in place of the running interaction of this type.</summary>
    public void Play(string interactionId, InteractionType interactionType, TownInteractionData targetData)
    {
        Stop(interactionType);
        var running = runningInteractions[interactionType] = new(interactionId, targetData, characterViewModule);
        running.Execute();
    }

    public void Stop(InteractionType interactionType) => runningInteractions.GetValueOrDefault(interactionType).SafeCancel();

    public void StopAll()
    {
        foreach (var type in Enum.GetValues<InteractionType>()) Stop(type);
    }

    public bool IsOnPlaying(InteractionType interactionType) => GetPlayingId(interactionType) != null;

    /// <summary>Returns the running interaction of this type; null while there is none.</summary>
    public string? GetPlayingId(InteractionType interactionType) =>
        runningInteractions.GetValueOrDefault(interactionType) is { IsExecuting: true } running ? running.InteractionId : null;

    /// <summary>Adds a reason why no interaction starts by itself. The first reason also stops all that are running.</summary>
    public void LockAutoPlay(AutoPlayLock reason)
    {
        if (IsPlayable)
        {
            autoPlayChore.SafeCancel();
            StopAll();
        }
        autoPlayLocks.Add(reason);
    }

    public void UnlockAutoPlay(AutoPlayLock reason)
    {
        autoPlayLocks.Remove(reason);
        if (IsPlayable) autoPlayChore?.Execute();
    }

    /// <summary>Whether all quests are open that the interaction depends on.</summary>
    public bool IsPlayableInteraction(string interactionId)
    {
        if (GameDB.TownInteractionTable.Find(interactionId) is not { } row) return false;
        foreach (var questId in row.PlayCondition)
            if (!IsOpenQuest(questId))
                return false;
        return true;
    }

    /// <summary>Whether all characters of the script are there, and none is busy in an interaction of another type.</summary>
    public bool IsPlayableFile(InteractionType interactionType, string fileName)
    {
        if (FindScript(fileName) is not { } script) return false;
        foreach (var id in script.Characters)
        {
            if (id.Length > 0 && characterViewModule.FindCharacter(id) == null) return false;
            foreach (var (type, running) in runningInteractions)
                if (type != interactionType && running.IsExecuting && running.Characters.Contains(id))
                    return false;
        }
        return true;
    }

    /// <summary>Returns the interactions of this type on the present map.</summary>
    public List<TownInteractionRow> FindInteractionByType(InteractionType interactionType) =>
        GameDB.TownInteractionTable.Rows.FindAll(row => row.InteractionType == interactionType && IsOnCurrentMap(row));

    /// <summary>Returns the id of a prop's interaction on the present map; empty when there is none.</summary>
    public string FindInteractionId(string propName, InteractionType type) => FindInteractionByType(type).Find(row => row.PropName == propName)?.Id ?? "";

    static T Pick<T>(List<T> choices) => choices[EngineRandom.ForLooks.Range(0, choices.Count)];

    Script? FindScript(string fileName)
    {
        if (scripts.TryGetValue(fileName, out var script)) return script;
        var data = new TownInteractionData();
        return scripts[fileName] = data.LoadFromName(fileName) ? new(data, GetAllCharacterIds(data)) : null;
    }

    bool IsOpenQuest(string questId)
    {
        foreach (var quest in storyQuest.NewUnlockableQuests)
            if (quest.Id == questId)
                return true;
        return StoryStorage.CurrentQuests.Contains(questId);
    }

    bool IsOnCurrentMap(TownInteractionRow row) =>
        row.RegionId == townModule.CurrentRegionId
        && townModule.CurrentMap == (row.Map.Length > 0 ? row.Map : GameDB.RegionTable.IdMap[row.RegionId].Maps[0]);

    /// <summary>Keeps an interaction of the type "Always" running. Runs in every frame, so it allocates nothing until one starts.</summary>
    void KeepAlwaysPlaying()
    {
        if (GetPlayingId(InteractionType.Always) is { } playing)
        {
            if (playing.Length > 0 && !IsPlayableInteraction(playing)) Stop(InteractionType.Always);
            return;
        }
        foreach (var row in GameDB.TownInteractionTable.Rows)
            if (row.InteractionType == InteractionType.Always && IsOnCurrentMap(row) && PlayRandom(row.Id))
                return;
    }

    IEnumerator PlayAuto()
    {
        while (true)
        {
            yield return WaitFor.GameSeconds(AUTO_PLAY_TRY_TERM);
            if (IsOnPlaying(InteractionType.ActiveProp) || EngineRandom.ForLooks.Value > AUTO_PLAY_PROBABILITY) continue;
            var candidates = FindInteractionByType(InteractionType.ActiveProp).FindAll(row => row.AutoPlay && IsPropShown(row));
            if (candidates.Count > 0 && PlayRandom(Pick(candidates).Id)) yield return ScriptAction.UntilEnded(runningInteractions[InteractionType.ActiveProp]);
        }
    }

    bool IsPropShown(TownInteractionRow row) =>
        Prop.ParsePropNameFromInteractionId(row.Id) is { Length: > 0 } name && gridMap.FindSpriteGridInfo(name) is { SceneNode.ActiveSelf: true };

    IEnumerator LockBehindCurtain()
    {
        yield return WaitFor.GameSeconds(TransitionOptions.FocusCurtainTime);
        LockAutoPlay(AutoPlayLock.CharacterSelection);
    }

    [Handler]
    void Handler(TownCanvasController.CharacterSelectionStarted msg)
    {
        if (CharacterInteraction.IsSelectable(msg.TargetCharacter) && selectionChore is not { IsExecuting: true })
            selectionChore = Chore.Execute(LockBehindCurtain);
    }

    [Handler]
    void Handler(TownCanvasController.CharacterSelectionEnded msg)
    {
        selectionChore.SafeCancel();
        UnlockAutoPlay(AutoPlayLock.CharacterSelection);
    }

    [Handler]
    void Handler(TownCutscene.CutsceneStarted msg)
    {
        LockAutoPlay(AutoPlayLock.TownCutscene);
        // After a scene, the last stage is an old story.
        ReservedInteraction = null;
    }

    [Handler] void Handler(TownCutscene.CutsceneEnded msg) => UnlockAutoPlay(AutoPlayLock.TownCutscene);
    [Handler] void Handler(WorldMapModule.WorldMapOpened msg) => LockAutoPlay(AutoPlayLock.WorldMap);
    [Handler] void Handler(WorldMapModule.WorldMapClosed msg) => UnlockAutoPlay(AutoPlayLock.WorldMap);
    [Handler] void Handler(TownPortalModule.ChangeMapStarted msg) => LockAutoPlay(AutoPlayLock.ChangeMap);
    [Handler] void Handler(TownPortalModule.ChangeMapEnded msg) => UnlockAutoPlay(AutoPlayLock.ChangeMap);
    [Handler] void Handler(StopInteractionCall call) => Stop(call.InteractionType);

    // Travelling behind a curtain locks nothing, but a script must not go on with the cells of another map.
    [Handler] void Handler(TownCameraController.ReinitializeCall call) => StopAll();

    [Handler]
    void Handler(CharacterViewModule.SetCharacterVisibleCall call)
    {
        if (call.Status) UnlockAutoPlay(AutoPlayLock.CharacterHidden);
        else LockAutoPlay(AutoPlayLock.CharacterHidden);
    }

    /// <summary>Lets the partners say their word about the last stage, once no dialog of the arrival would cover them any more.</summary>
    [Handler]
    IEnumerator Handler(TownCameraController.OpenningCompleted msg)
    {
        while (!TownPopupSequenceModule.IsSequenceEnd()) yield return WaitFor.Update();
        // Nobody is comforted who has got new lives from one of the dialogs.
        var isOutdated = ReservedInteraction == LEVEL_CLEAR_FAIL_INTERACTION && Heart.CanUse(1);
        if (IsPlayable && !isOutdated && !string.IsNullOrEmpty(ReservedInteraction)) PlayRandom(FindInteractionId(ReservedInteraction, InteractionType.Event));
        ReservedInteraction = null;
    }

    [Handler]
    void Handler(TestPlayCall call)
    {
        if (call.InteractionData is not { } data) return;
        foreach (var id in GetAllCharacterIds(data).Where(id => id.Length > 0 && characterViewModule.FindCharacter(id) == null))
            characterViewModule.CreateCharacter(id, GridMap.CenterOf(gridMap.GetRandomMovablePosition()));
        Play(interactionId: "", InteractionType.ActiveProp, data);
    }
}
