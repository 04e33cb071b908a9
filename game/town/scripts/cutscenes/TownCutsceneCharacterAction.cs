namespace Varnok;

/// <summary>A step of a cutscene for one character. It does nothing when that character isn't on the map.</summary>
public abstract class TownCutsceneCharacterAction(TownCutsceneAction.ActionType type) : TownCutsceneAction(type)
{
    public string CharacterId = "";

    /// <summary>The action's character; null when it isn't on the map.</summary>
    private protected Character? Actor => FindCharacter(CharacterId);
}
