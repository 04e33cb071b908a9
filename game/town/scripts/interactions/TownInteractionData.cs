using static Varnok.TownInteractionAction;

namespace Varnok;

/// <summary>The script of an interaction. Its actions remember nothing, so the same object can be played again and again.</summary>
public class TownInteractionData() : ScriptData<TownInteractionAction, ActionType>(INTERACTION_FILE_FOLDER)
{
    public const string INTERACTION_FILE_FOLDER = "Assets/Varnok/Resources/Cutscene/TownInteraction/";

    public override TownInteractionAction MakeAction(ActionType actionType, TownInteractionAction? baseAction)
    {
        var characterId = (baseAction as TownInteractionCharacterAction)?.CharacterId ?? "";
        return actionType switch
        {
            ActionType.Animation => new TownInteractionAnimationAction { CharacterId = characterId },
            ActionType.Speech => new TownInteractionSpeechAction { CharacterId = characterId },
            ActionType.Direction => new TownInteractionDirectionAction { CharacterId = characterId },
            ActionType.Camera => new TownInteractionCameraAction(),
            _ => new TownInteractionMoveAction { CharacterId = characterId }
        };
    }

    /// <summary>Returns groups of actions that start together. An immediate action joins the one before it.</summary>
    public List<List<TownInteractionAction>> GetGroups()
    {
        var groups = new List<List<TownInteractionAction>>();
        foreach (var action in GetActionList())
            if (action.Timing == ActionTiming.Immediate && groups.Count > 0) groups[^1].Add(action);
            else groups.Add([action]);
        return groups;
    }

    protected override ActionType TypeOf(TownInteractionAction action) => action.Type;

    protected override TownInteractionAction CloneOf(TownInteractionAction action) => action.Clone();
}
