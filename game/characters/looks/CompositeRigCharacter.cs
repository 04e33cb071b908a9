namespace Varnok;

/// <summary>
/// A character as most of the game uses it: a base look with the costumes and colours chosen for it. Changes show after <see
/// cref="Apply"/>. A character without a body is hidden and does nothing.
/// </summary>
public partial class CompositeRigCharacter : EntityBase
{
    readonly RigCharacter rigCharacter = new();
    readonly Completed completedMsg = new();
    readonly TransformChanged transformChangedMsg = new();
    readonly List<SkeletonAnimation> renderers = [];

    BodyType appliedBodyType;
    bool flipX, isOwnHolder;
    int sortingOrder;

    /// <summary>Sent when an animation has ended. Handlers must not keep the message, as it is reused.</summary>
    public class Completed : MessageBase
    {
        public CompositeRigCharacter Character = null!;
        public TrackEntry Entry = null!;
    }

    /// <summary>Sent when the character has got a new skeleton.</summary>
    public class TransformChanged : MessageBase
    {
        public Transform Tr = null!;
    }

    public RigInfo? Info { get; set; }

    /// <summary>The hair and accessory that the character wears while no other is chosen.</summary>
    public CosmeticInfo? Cosmetic { get; set; }

    /// <summary>The node that holds the character; the skeleton's own node lies below it.</summary>
    public Transform Tr { get; set; } = null!;
    public RigSkeletonType SkeletonType { get; set; }

    /// <summary>The scale of the skeleton within <see cref="Tr"/>.</summary>
    public float FigureScale { get; init; } = 1;

    /// <summary>Gets the messages about ended animations and new skeletons; null for nobody.</summary>
    public object? Receiver { get; set; }

    /// <summary>Whether the character looks to the left.</summary>
    public bool FlipX
    {
        get => flipX;
        set
        {
            flipX = value;
            if (HasBody) rigCharacter.FlipX = value;
        }
    }

    public string Layer { get => Layers.Name(Tr.Node.Layer); set => Tr.SetLayer(value, true); }

    public int SortingOrder
    {
        get => sortingOrder;
        set
        {
            sortingOrder = value;
            if (HasBody) rigCharacter.SortingOrder = value;
        }
    }

    bool HasBody => rigCharacter.IsInitialized;

    /// <param name="transform">The node that holds the character; null to make a new one, which is destroyed with the character.</param>
    public virtual bool Setup(Transform? transform, RigSkeletonType skeletonType)
    {
        BeginSetup();
        isOwnHolder = transform == null;
        Tr = transform ?? new SceneNode("CompositeRigCharacter").Transform;
        (SkeletonType, sortingOrder) = (skeletonType, 0);
        return EndSetup();
    }

    public BodyType GetBodyType() => appliedBodyType;
    public RigCharacter GetRigCharacter() => rigCharacter;
    public bool IsHumanType() => appliedBodyType is BodyType.Female or BodyType.Male;

    /// <summary>Plays an animation. An empty name stops the character.</summary>
    public TrackEntry? Play(string animationName, bool loop)
    {
        if (animationName.Length > 0) return HasBody ? rigCharacter.Play(animationName, loop) : null;
        Stop();
        return null;
    }

    /// <summary>Whether the character has the animation; also true while it has no body.</summary>
    public bool CanPlay(string animationName) => !HasBody || rigCharacter.FindAnimation(animationName) != null;

    public TrackEntry? QueueAtTail(string animationName, bool loop, float delay) => HasBody ? rigCharacter.QueueAtTail(animationName, loop, delay) : null;
    public TrackEntry? PauseAt(string animationName, int dopesheetFrame) => HasBody ? rigCharacter.PauseAt(animationName, dopesheetFrame) : null;

    public void Stop()
    {
        if (HasBody) rigCharacter.Stop();
    }

    public void ResetPose()
    {
        if (HasBody) rigCharacter.ResetPose();
    }

    public void SetGrowth(float growth)
    {
        if (HasBody) rigCharacter.SetGrowth(growth);
    }

    public float SetAge(int age) => HasBody ? rigCharacter.SetAge(age) : 0;

    /// <summary>Returns the position of a bone in the scene. The name of a slot stands for the bone that carries it.</summary>
    public Vector3 GetBonePosition(string name) => HasBody ? rigCharacter.GetBonePosition(name) : Vector3.Zero;

    public void SetClippingAttachment(bool isActive, string? clippingType)
    {
        if (HasBody) rigCharacter.SetClippingAttachment(isActive, clippingType);
    }

    /// <summary>Returns the flat box around the character in the scene.</summary>
    public Bounds GetBounds()
    {
        if (renderers.Find(renderer => renderer && renderer.Node.ActiveInHierarchy) is not { } shown) return default;
        var (local, scale, place) = (shown.LocalBounds, Tr.WorldScale * FigureScale, Tr.Position);
        return new(new(local.Center.X * scale.X + place.X, local.Center.Y * scale.Y + place.Y, 0), new(local.width * scale.X, local.height * scale.Y, 0));
    }

    protected override void OnCleanup()
    {
        rigCharacter.Cleanup();
        if (isOwnHolder) EngineObject.Destroy(Tr.Node);
        (SkeletonType, appliedBodyType, flipX) = (RigSkeletonType.None, BodyType.None, false);
        (Info, Cosmetic, appliedCosmetic, Receiver) = (null, null, null, null);
        ClearOverrides();
        ClearPartData();
        renderers.Clear();
    }

    [Handler]
    void CharacterOnCompleted(RigCharacter.Completed msg)
    {
        if (Receiver == null) return;
        (completedMsg.Character, completedMsg.Entry) = (this, msg.Entry);
        completedMsg.DispatchTo(Receiver);
    }
}
