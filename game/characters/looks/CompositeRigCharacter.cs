namespace Varnok;

/// <summary>
/// A character as the rest of the game holds it: a base look, the costumes and colours chosen for it, and what the worn parts demand.
/// Changes show with <see cref="Apply"/>. One without a body is hidden and does nothing.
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

    /// <summary>An animation ran to its end. Reused: read it during the dispatch.</summary>
    public class Completed : MessageBase
    {
        public CompositeRigCharacter Character = null!;
        public TrackEntry Entry = null!;
    }

    /// <summary>The character got another skeleton.</summary>
    public class TransformChanged : MessageBase
    {
        public Transform Tr = null!;
    }

    public RigInfo? Info { get; set; }

    /// <summary>Worn while no other one is chosen.</summary>
    public CosmeticInfo? Cosmetic { get; set; }

    /// <summary>The skeleton's node lies below this one.</summary>
    public Transform Tr { get; set; } = null!;
    public RigSkeletonType SkeletonType { get; set; }

    /// <summary>Of the skeleton within <see cref="Tr"/>.</summary>
    public float FigureScale { get; init; } = 1;

    /// <summary>Hears of completed animations and new skeletons.</summary>
    public object? Receiver { get; set; }

    /// <summary>Faces left.</summary>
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

    /// <param name="transform">None: a node of the character's own, which goes with it.</param>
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

    /// <summary>No name stops the character.</summary>
    public TrackEntry? Play(string animationName, bool loop)
    {
        if (animationName.Length > 0) return HasBody ? rigCharacter.Play(animationName, loop) : null;
        Stop();
        return null;
    }

    /// <summary>True also as long as there is no body to ask.</summary>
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

    /// <summary>In the scene. A slot's name stands for its bone.</summary>
    public Vector3 GetBonePosition(string name) => HasBody ? rigCharacter.GetBonePosition(name) : Vector3.Zero;

    public void SetClippingAttachment(bool isActive, string? clippingType)
    {
        if (HasBody) rigCharacter.SetClippingAttachment(isActive, clippingType);
    }

    /// <summary>Around the figure in the scene, flat.</summary>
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
