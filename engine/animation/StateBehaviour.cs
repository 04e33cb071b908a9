namespace Engine;

/// <summary>Code that runs while an animator is in a state that lists it; each animator has an object of its own.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, StateInfo state, int layer) { }
    public virtual void OnUpdate(Animator animator, StateInfo state, int layer) { }
    public virtual void OnExit(Animator animator, StateInfo state, int layer) { }
}
