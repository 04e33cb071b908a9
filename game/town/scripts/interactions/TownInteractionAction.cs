using System.Collections;

namespace Varnok;

/// <summary>One step in the script of an interaction. The player can't skip it or hurry it on.</summary>
public abstract class TownInteractionAction(TownInteractionAction.ActionType type) : ScriptAction
{
    public ActionTiming Timing;

    /// <summary>The kinds of actions. Scripts contain these names.</summary>
    public enum ActionType { Move, Animation, Speech, Direction, Camera }

    /// <summary>Whether the action starts after those before it, or together with them.</summary>
    public enum ActionTiming { Sequential, Immediate }

    public ActionType Type => type;

    public abstract IEnumerator DoAction();

    public TownInteractionAction Clone() => (TownInteractionAction)MemberwiseClone();

    private protected void TimingMembers(SavedMembers file)
    {
        file.EnumName("Timing", ref Timing);
        file.Required("Delay", ref Delay);
    }
}
