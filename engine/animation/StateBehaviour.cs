namespace Engine;

/// <summary>Code listed on a state; each animator has objects of its own.</summary>
public abstract class StateBehaviour
{
    public virtual void OnEnter(Animator animator, StateInfo state, int layer) { }
    public virtual void OnUpdate(Animator animator, StateInfo state, int layer) { }
    public virtual void OnExit(Animator animator, StateInfo state, int layer) { }
}
