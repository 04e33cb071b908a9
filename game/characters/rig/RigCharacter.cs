namespace Varnok;

/// <summary>One dressed character on one skeleton. Fields may be changed freely; <see cref="Apply"/> shows them.</summary>
public partial class RigCharacter : EntityBase
{
    const string FALLBACK_ANIMATION = "talking1", SKIN_NAME = "Skin";
    const float DOPESHEET_FRAMES_PER_SECOND = 30;

    [Injection] readonly RigModule rigModule = null!;

    readonly Completed completedMsg = new();
    RigSkeleton? skeleton;

    /// <summary>An animation ran to its end. Reused: read it during the dispatch.</summary>
    public class Completed : MessageBase
    {
        public RigCharacter Character = null!;
        public TrackEntry Entry = null!;
    }

    public BodyType BodyType { get; private set; }
    public RigSkeletonType SkeletonType { get; private set; }

    /// <summary>Hears of completed animations.</summary>
    public object? Receiver { get; set; }

    public Skeleton Skeleton => GetRigSkeleton().Skeleton;
    public Transform Tr => GetRigSkeleton().Tr;
    public bool FlipX { get => Skeleton.ScaleX < 0; set => Skeleton.ScaleX = value ? -1 : 1; }
    public bool IsActive { get => Tr.Node.ActiveSelf; set => Tr.SetActive(value); }
    public string Layer { get => Layers.Name(Tr.Node.Layer); set => Tr.SetLayer(value, true); }
    public int SortingOrder { get => GetRigSkeleton().SortingOrder; set => GetRigSkeleton().SortingOrder = value; }

    /// <summary>There is one from set-up to clean-up.</summary>
    public RigSkeleton GetRigSkeleton() => skeleton ?? throw new InvalidOperationException("The character has no body");

    public static BodyType GetAlternativeBodyType(BodyType bodyType) => bodyType switch
    {
        BodyType.Female => BodyType.Male,
        BodyType.Male => BodyType.Female,
        _ => BodyType.None
    };

    /// <summary>False for a body that nobody has drawn.</summary>
    public virtual bool Setup(BodyType bodyType, RigSkeletonType skeletonType)
    {
        BeginSetup();
        (BodyType, SkeletonType, CharacterOverrides) = (bodyType, skeletonType, []);
        skeleton = rigModule.CreateSkeleton(bodyType, skeletonType);
        if (skeleton == null) return RevokeSetup();
        skeleton.State.Completed += StateOnComplete;
        SetClippingAttachment(false, null);
        skeleton.NewSkin(SKIN_NAME);
        skeleton.Skeleton.Alpha = 1;
        return EndSetup();
    }

    /// <summary>In place of what plays. None when there is not even a stand-in for it.</summary>
    public TrackEntry? Play(string animationName, bool loop) =>
        FindOrFallBack(animationName) is { } animation ? GetRigSkeleton().State.Play(animation, loop) : null;

    /// <summary>After what plays and waits.</summary>
    public TrackEntry? QueueAtTail(string animationName, bool loop, float delay) =>
        FindOrFallBack(animationName) is { } animation ? GetRigSkeleton().State.Queue(animation, loop, delay) : null;

    /// <summary>Freezes a moment of the animation; there are 30 frames a second.</summary>
    public TrackEntry? PauseAt(string animationName, int dopesheetFrame)
    {
        if (Play(animationName, false) is not { } entry) return null;
        GetRigSkeleton().State.EndBlend();
        (entry.TimeScale, entry.Time) = (0, dopesheetFrame / DOPESHEET_FRAMES_PER_SECOND);
        return entry;
    }

    public void Stop()
    {
        GetRigSkeleton().State.Clear();
        ResetPose();
    }

    /// <summary>Offsets and scales of the face are gone until the next <see cref="Apply"/>.</summary>
    public void ResetPose()
    {
        GetRigSkeleton().SetBonesToSetupPose();
        GetRigSkeleton().SetSlotsToSetupPose(false);
        ApplyGrowth();
    }

    /// <summary>Men and women lend each other theirs.</summary>
    public SkeletonClip? FindAnimation(string animationName) =>
        rigModule.FindAnimation(BodyType, animationName) ?? rigModule.FindAnimation(GetAlternativeBodyType(BodyType), animationName);

    /// <summary>In the scene. A slot's name stands for its bone.</summary>
    public Vector3 GetBonePosition(string boneName)
    {
        if ((Skeleton.FindBone(boneName) ?? Skeleton.FindSlot(boneName)?.Bone) is { } bone) return Tr.ToWorld(new(bone.Point, 0));
        EngineConsole.Warning("Bone not found. " + boneName);
        return Vector3.Zero;
    }

    /// <summary>Cuts the figure off by one of its <see cref="ClippingType"/> shapes.</summary>
    public void SetClippingAttachment(bool isActive, string? clippingType)
    {
        if (skeleton?.FindSlot(CharacterParts.CLIPPING) is not { } slot) return;
        slot.Attachment = isActive && !string.IsNullOrEmpty(clippingType) ? skeleton.Skeleton.FindAttachment(slot, clippingType) : null;
    }

    public void SetParent(Transform? parent, bool worldPositionStays) => Tr.SetParent(parent, worldPositionStays);

    protected override void OnCleanup()
    {
        ClearParts();
        if (skeleton != null)
        {
            skeleton.State.Completed -= StateOnComplete;
            skeleton.Cleanup();
            skeleton = null;
        }
        (BodyType, SkeletonType, Receiver) = (BodyType.None, RigSkeletonType.None, null);
    }

    void StateOnComplete(TrackEntry entry)
    {
        if (Receiver == null) return;
        (completedMsg.Character, completedMsg.Entry) = (this, entry);
        completedMsg.DispatchTo(Receiver);
    }

    SkeletonClip? FindOrFallBack(string animationName)
    {
        if (FindAnimation(animationName) is { } animation) return animation;
        EngineConsole.Warning("존재하지 않는 애니메이션을 재생하려 했습니다. animationName = " + animationName);
        return FindAnimation(FALLBACK_ANIMATION);
    }
}
