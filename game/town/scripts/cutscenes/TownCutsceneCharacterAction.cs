namespace Varnok;

/// <summary>A step of a scene that is about one character. Without that character on the map it does nothing.</summary>
public abstract class TownCutsceneCharacterAction(TownCutsceneAction.ActionType type) : TownCutsceneAction(type)
{
    public string CharacterId = "";

    /// <summary>The action's character, if it is on the map.</summary>
    private protected Character? Actor => FindCharacter(CharacterId);
}
