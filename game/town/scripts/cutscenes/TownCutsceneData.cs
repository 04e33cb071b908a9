using static Varnok.TownCutsceneAction;

namespace Varnok;

/// <summary>The script of a cutscene. Its actions remember what they have started, so each play reads the file again.</summary>
public class TownCutsceneData() : ScriptData<TownCutsceneAction, ActionType>(CUTSCENE_FILE_FOLDER)
{
    public const string CUTSCENE_FILE_FOLDER = "Assets/Varnok/Resources/Cutscene/TownCutscene/";

    /// <summary>Reads as much of the script as possible. Returns null for an id that the table lacks.</summary>
    public static TownCutsceneData? Load(string cutsceneId)
    {
        if (GameDB.TownCutsceneTable.Find(cutsceneId) is not { } row) return null;
        var data = new TownCutsceneData();
        data.LoadFromName(row.File);
        return data;
    }

    public override TownCutsceneAction MakeAction(ActionType actionType, TownCutsceneAction? baseAction)
    {
        var characterId = baseAction?.GetCharacterIdOrEmpty() ?? "";
        return actionType switch
        {
            ActionType.Move => new TownCutsceneMoveAction { CharacterId = characterId },
            ActionType.Animation => new TownCutsceneAnimationAction { CharacterId = characterId },
            ActionType.Speech => new TownCutsceneSpeechAction { CharacterId = characterId },
            ActionType.Direction => new TownCutsceneDirectionAction { CharacterId = characterId },
            ActionType.Camera => new TownCutsceneCameraAction(),
            ActionType.Reward => new TownCutsceneRewardAction(),
            ActionType.Prop => new TownCutscenePropAction(),
            ActionType.Map => new TownCutsceneMapAction(),
            ActionType.Transition => new TownCutsceneTransitionAction(),
            ActionType.Disguise => new TownCutsceneDisguiseAction { CharacterId = characterId },
            ActionType.Sound => new TownCutsceneSoundAction(),
            _ => new TownCutsceneSpawnAction()
        };
    }

    /// <summary>Returns groups of actions that start together. Immediate actions join the one before, unless that is exclusive.</summary>
    public List<List<TownCutsceneAction>> GetGroups()
    {
        var groups = new List<List<TownCutsceneAction>>();
        foreach (var action in GetActionList())
            if (action.Timing == ActionTiming.Immediate && groups is [.., [.., { Timing: not ActionTiming.Exclusive }] last]) last.Add(action);
            else groups.Add([action]);
        return groups;
    }

    protected override ActionType TypeOf(TownCutsceneAction action) => action.Type;

    protected override TownCutsceneAction CloneOf(TownCutsceneAction action) => action.Clone();
}
