using System.Collections;

namespace Varnok;

/// <summary>A step of an interaction for one character. It does nothing when that character isn't on the map.</summary>
public abstract class TownInteractionCharacterAction(TownInteractionAction.ActionType type) : TownInteractionAction(type)
{
    public string CharacterId = "";

    public sealed override IEnumerator DoAction()
    {
        if (FindCharacter(CharacterId) == null) yield break;
        yield return WaitDelay();
        if (FindCharacter(CharacterId) is { } actor) yield return Act(actor);
    }

    private protected abstract IEnumerator Act(Character actor);
}
