using System.Collections;

namespace Varnok;

/// <summary>One step of a scene.</summary>
public abstract class TownCutsceneAction(TownCutsceneAction.ActionType type) : ScriptAction
{
    public ActionTiming Timing;

    /// <summary>Scripts write these names.</summary>
    public enum ActionType { Spawn, Move, Animation, Speech, Direction, Camera, Reward, Prop, Map, Transition, Disguise, Sound }

    public enum ActionTiming
    {
        /// <summary>After what came before.</summary>
        Sequential,

        /// <summary>Together with the action before it.</summary>
        Immediate,

        /// <summary>After what came before, and nothing joins it.</summary>
        Exclusive,

        /// <summary>After what came before, and nobody waits for it.</summary>
        Independent,
    }

    public ActionType Type => type;

    /// <summary>What the action has started, and what ends with it.</summary>
    public List<Chore> Chores { get; private set; } = [];

    /// <param name="instantApply">The scene is being skipped: bring about the end without waiting.</param>
    public abstract IEnumerator DoAction(bool instantApply);

    /// <summary>Kinds with lists or records add copies of those.</summary>
    public virtual TownCutsceneAction Clone()
    {
        var copy = (TownCutsceneAction)MemberwiseClone();
        copy.Chores = [];
        return copy;
    }

    public virtual void ClearInnerActions() => Chores.CancelAndClearAll();

    public bool IsCharacterAction() => this is TownCutsceneCharacterAction;

    public string GetCharacterIdOrEmpty() => (this as TownCutsceneCharacterAction)?.CharacterId ?? "";

    private protected void TimingMembers(SavedMembers file)
    {
        file.EnumName("Timing", ref Timing);
        file.Required("Delay", ref Delay);
    }

    /// <summary>Runs beside the action, until it is over or the action is cleared.</summary>
    private protected Chore Launch(IEnumerator routine) => Launch(Chore.Create(routine));

    private protected Chore Launch(Chore chore)
    {
        Chores.Add(chore);
        chore.Execute();
        return chore;
    }

    private protected IEnumerator Tween(params List<TweenAnimation.Data> movements) => UntilEnded(Launch(TweenAnimation.CreateChore(movements)));
}
