using System.Collections;

namespace Varnok;

/// <summary>One step of an interaction. Nobody skips or hurries it.</summary>
public abstract class TownInteractionAction(TownInteractionAction.ActionType type) : ScriptAction
{
    public ActionTiming Timing;

    /// <summary>Scripts write these names.</summary>
    public enum ActionType { Move, Animation, Speech, Direction, Camera }

    /// <summary>After what came before, or together with it.</summary>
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
