namespace Quorin;

/// <summary>Attached to an animator's state, sends a message when the state's clip has played through and when the state is left.</summary>
public class AnimatorStateAssistant : StateBehaviour
{
    static readonly ClipCompleted clipCompletedMsg = new();
    static readonly Exited exitedMsg = new();

    [RunTimeOnly] public object? MessageReceiver;

    /// <summary>Whether messages go to everybody when there is no receiver.</summary>
    public bool AlwaysDispatching;

    // When to report the next completion, measured in lengths of the clip.
    float nextCompletion;

    public abstract class MessageBase : Quorin.MessageBase
    {
        public Animator Animator = null!;
        public int FullStateHash;
        public int StateHash;
        public int LayerIndex;

        public bool IsState(string name) => StateHash == Animator.Hash(name);
        public bool IsFullState(string fullName) => FullStateHash == Animator.Hash(fullName);
    }

    /// <summary>Sent when the clip has played through; for a looping clip, after every round.</summary>
    public class ClipCompleted : MessageBase;

    public class Exited : MessageBase;

    public static bool SetReceiver(Component component, object? receiver) => SetReceiver(component.Node, receiver);

    public static bool SetReceiver(SceneNode node, object? receiver)
    {
        if (Find(node) is not { } assistant) return false;
        assistant.MessageReceiver = receiver;
        return true;
    }

    public override void OnEnter(Animator animator, StateInfo state, int layer) => nextCompletion = 1;

    public override void OnUpdate(Animator animator, StateInfo state, int layer)
    {
        if (nextCompletion > state.NormalizedTime) return;
        Send(clipCompletedMsg, animator, state, layer);
        nextCompletion = state.Loop ? nextCompletion + 1 : float.MaxValue;
    }

    public override void OnExit(Animator animator, StateInfo state, int layer) => Send(exitedMsg, animator, state, layer);

    internal static AnimatorStateAssistant? Find(SceneNode node) => node.GetComponent<Animator>()?.GetBehaviour<AnimatorStateAssistant>();

    /// <summary>Called when the animator's node returns to its template pool.</summary>
    protected void OnDespawn() => MessageReceiver = null;

    void Send(MessageBase msg, Animator animator, StateInfo state, int layer)
    {
        (msg.Animator, msg.FullStateHash, msg.StateHash, msg.LayerIndex) = (animator, state.FullHash, state.Hash, layer);
        if (MessageReceiver != null) msg.DispatchTo(MessageReceiver);
        else if (AlwaysDispatching) msg.Dispatch();
        msg.Animator = null!;
    }
}
