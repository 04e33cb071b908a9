using System.Collections;

namespace Varnok;

/// <summary>One step in the script of a cutscene.</summary>
public abstract class TownCutsceneAction(TownCutsceneAction.ActionType type) : ScriptAction
{
    public ActionTiming Timing;

    /// <summary>The kinds of actions. Scripts contain these names.</summary>
    public enum ActionType { Spawn, Move, Animation, Speech, Direction, Camera, Reward, Prop, Map, Transition, Disguise, Sound }

    public enum ActionTiming
    {
        /// <summary>Starts after the actions before it.</summary>
        Sequential,

        /// <summary>Starts together with the action before it.</summary>
        Immediate,

        /// <summary>Starts after the actions before it, and no other action joins it.</summary>
        Exclusive,

        /// <summary>Starts after the actions before it, and the following ones don't wait for it.</summary>
        Independent,
    }

    public ActionType Type => type;

    /// <summary>The routines that the action has started, and that end with it.</summary>
    public List<Chore> Chores { get; private set; } = [];

    /// <param name="instantApply">Whether the cutscene is being skipped, so that only the action's result counts and nothing waits.</param>
    public abstract IEnumerator DoAction(bool instantApply);

    /// <summary>Copies the action. Kinds that contain lists or records must copy these, too.</summary>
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

    /// <summary>Starts a routine beside the action, which runs until it is over or the action is cleared.</summary>
    private protected Chore Launch(IEnumerator routine) => Launch(Chore.Create(routine));

    private protected Chore Launch(Chore chore)
    {
        Chores.Add(chore);
        chore.Execute();
        return chore;
    }

    private protected IEnumerator Tween(params List<TweenAnimation.Data> movements) => UntilEnded(Launch(TweenAnimation.CreateChore(movements)));
}
