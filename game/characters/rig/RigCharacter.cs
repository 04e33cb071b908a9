namespace Varnok;

/// <summary>A dressed character on one skeleton. Changes to its fields show after <see cref="Apply"/>.</summary>
public partial class RigCharacter : EntityBase
{
    const string FALLBACK_ANIMATION = "talking1", SKIN_NAME = "Skin";
    const float DOPESHEET_FRAMES_PER_SECOND = 30;

    [Injection] readonly RigModule rigModule = null!;

    readonly Completed completedMsg = new();
    RigSkeleton? skeleton;

    /// <summary>Sent when an animation has ended. Handlers must not keep the message, as it is reused.</summary>
    public class Completed : MessageBase
    {
        public RigCharacter Character = null!;
        public TrackEntry Entry = null!;
    }

    public BodyType BodyType { get; private set; }
    public RigSkeletonType SkeletonType { get; private set; }

    /// <summary>Gets the messages about ended animations; null for nobody.</summary>
    public object? Receiver { get; set; }

    public Skeleton Skeleton => GetRigSkeleton().Skeleton;
    public Transform Tr => GetRigSkeleton().Tr;
    public bool FlipX { get => Skeleton.ScaleX < 0; set => Skeleton.ScaleX = value ? -1 : 1; }
    public bool IsActive { get => Tr.Node.ActiveSelf; set => Tr.SetActive(value); }
    public string Layer { get => Layers.Name(Tr.Node.Layer); set => Tr.SetLayer(value, true); }
    public int SortingOrder { get => GetRigSkeleton().SortingOrder; set => GetRigSkeleton().SortingOrder = value; }

    /// <summary>Returns the skeleton, which exists between set-up and clean-up; throws at other times.</summary>
    public RigSkeleton GetRigSkeleton() => skeleton ?? throw new InvalidOperationException("The character has no body");

    public static BodyType GetAlternativeBodyType(BodyType bodyType) => bodyType switch
    {
        BodyType.Female => BodyType.Male,
        BodyType.Male => BodyType.Female,
        _ => BodyType.None
    };

    /// <summary>Sets up the character. Returns false when there is no skeleton for the type of body.</summary>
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

    /// <summary>Plays an animation in place of the current one, or a stand-in if it is missing; null when there is neither.</summary>
    public TrackEntry? Play(string animationName, bool loop) =>
        FindOrFallBack(animationName) is { } animation ? GetRigSkeleton().State.Play(animation, loop) : null;

    /// <summary>Plays an animation after the current one and all that wait already.</summary>
    public TrackEntry? QueueAtTail(string animationName, bool loop, float delay) =>
        FindOrFallBack(animationName) is { } animation ? GetRigSkeleton().State.Queue(animation, loop, delay) : null;

    /// <summary>Shows an animation frozen at a frame, at 30 frames per second.</summary>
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

    /// <summary>Returns the skeleton to its normal pose. The face loses its proportions until the next <see cref="Apply"/>.</summary>
    public void ResetPose()
    {
        GetRigSkeleton().SetBonesToSetupPose();
        GetRigSkeleton().SetSlotsToSetupPose(false);
        ApplyGrowth();
    }

    /// <summary>Finds an animation of the body; male and female bodies also use each other's.</summary>
    public SkeletonClip? FindAnimation(string animationName) =>
        rigModule.FindAnimation(BodyType, animationName) ?? rigModule.FindAnimation(GetAlternativeBodyType(BodyType), animationName);

    /// <summary>Returns the position of a bone in the scene. The name of a slot stands for the bone that carries it.</summary>
    public Vector3 GetBonePosition(string boneName)
    {
        if ((Skeleton.FindBone(boneName) ?? Skeleton.FindSlot(boneName)?.Bone) is { } bone) return Tr.ToWorld(new(bone.Point, 0));
        EngineConsole.Warning("Bone not found. " + boneName);
        return Vector3.Zero;
    }

    /// <summary>Shows only a part of the character, cut off by one of the shapes in <see cref="ClippingType"/>.</summary>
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
