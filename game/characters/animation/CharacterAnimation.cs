using System.Collections;

namespace Varnok;

/// <summary>Plays animations of one character by their types, and random idle animations in between.</summary>
public partial class CharacterAnimation : DisposableEntity<CompositeRigCharacter>
{
    public const int SIZE_OF_IDLE_ANIMATION_QUEUE = 6;
    const float CHANCE_OF_RELAXED_POSE = 0.7f;

    static readonly AnimType[] standingIdleAnimations =
    [
        AnimType.Talking1, AnimType.Talking2, AnimType.Talking3, AnimType.Talking4, AnimType.Talking5,
        AnimType.StandingIdle1, AnimType.StandingIdle2, AnimType.StandingIdle3
    ];
    static readonly AnimType[] talkingIdleAnimations = [];
    static readonly AnimType[] dressRoomIdleAnimations =
        [.. standingIdleAnimations, AnimType.Change, AnimType.Change2, AnimType.Change3, AnimType.Change4, AnimType.Change5];
    static readonly AnimType[] changeOutfitAnimations =
    [
        AnimType.Change, AnimType.Change2, AnimType.Change3, AnimType.Change4, AnimType.Change5,
        AnimType.Change6, AnimType.Change7, AnimType.Change8, AnimType.Change9, AnimType.Change10
    ];
    static readonly AnimType[] dressRoomAnimations = [.. standingIdleAnimations, .. changeOutfitAnimations];
    static readonly AnimType[] costumeViewAnimations = dressRoomAnimations;

    readonly AnimationCompleted completedMsg = new();
    CompositeRigCharacter? composite;
    TrackEntry? currentEntry;
    [Managed] Chore? chore;

    /// <summary>The kinds of idle animations, depending on what the character is doing.</summary>
    public enum IdleAnimType { Standing, Talking, DressRoom }

    public enum AnimGroup { DressRoom, ChangeOutfit, CostumeView }

    /// <summary>Sent when the animation that was played last has ended, with the player as the filter. Loops never end.</summary>
    public class AnimationCompleted : MessageBase;

    /// <summary>Plays an animation in place of an idle one. Returns false when it is missing or the worn clothes forbid it.</summary>
    public bool Play(AnimType type, bool isLoop)
    {
        ReleaseIdle();
        if (composite == null || composite.IsIgnoredAnim(type) || GetClipName(type) is not { Length: > 0 } clip) return false;
        if (composite.Play(clip, isLoop) is not { } entry) return false;
        currentEntry = entry;
        return true;
    }

    /// <summary>Plays random idle animations until something else is played.</summary>
    /// <param name="queueAtTail">Lets the current animation end first.</param>
    public void PlayIdle(IdleAnimType kind, bool queueAtTail)
    {
        ReleaseIdle();
        chore = Chore.Execute(PlayIdleImpl, kind, queueAtTail);
    }

    /// <summary>Plays a random animation of a group; a running idle goes on afterwards. Returns false when none of them can play.</summary>
    public bool PlayRandom(AnimGroup group, bool queueAtTail)
    {
        var animations = Allowed(group switch
        {
            AnimGroup.DressRoom => dressRoomAnimations,
            AnimGroup.ChangeOutfit => changeOutfitAnimations,
            AnimGroup.CostumeView => costumeViewAnimations,
            _ => throw new ArgumentOutOfRangeException(nameof(group), group, "No such group")
        });
        if (composite == null || animations.Count == 0 || GetClipName(Pick(animations)) is not { Length: > 0 } clip) return false;
        currentEntry = queueAtTail ? composite.QueueAtTail(clip, false, 0) : composite.Play(clip, false);
        return currentEntry != null;
    }

    /// <summary>Plays an animation after the current one, and ends a running idle.</summary>
    public void QueueAtTail(AnimType type, bool isLoop)
    {
        ReleaseIdle();
        if (GetClipName(type) is { Length: > 0 } clip) currentEntry = composite?.QueueAtTail(clip, isLoop, 0);
    }

    public void Stop()
    {
        ReleaseIdle();
        currentEntry = null;
        composite?.Stop();
    }

    /// <summary>Ends a running idle. The current animation still plays to its end.</summary>
    public void ReleaseIdle()
    {
        chore.SafeCancel();
        chore = null;
    }

    /// <summary>Returns a list of random idle animations, in which poses and gestures take turns, beginning with a pose.</summary>
    public List<AnimType> MakeRandomIdleAnimationQueue(IdleAnimType type)
    {
        var gestures = Allowed(type switch
        {
            IdleAnimType.Standing => standingIdleAnimations,
            IdleAnimType.Talking => talkingIdleAnimations,
            IdleAnimType.DressRoom => dressRoomIdleAnimations,
            _ => throw new ArgumentOutOfRangeException(nameof(type), type, "No such idle")
        });
        var queue = new List<AnimType>(SIZE_OF_IDLE_ANIMATION_QUEUE);
        for (var i = 0; i < SIZE_OF_IDLE_ANIMATION_QUEUE; i++) queue.Add(i % 2 == 1 && gestures.Count > 0 ? Pick(gestures) : PoseFor(type));
        return queue;
    }

    protected override bool OnInitialize(CompositeRigCharacter composite)
    {
        this.composite = composite;
        composite.Receiver = this;
        return true;
    }

    protected override void OnCleanup()
    {
        if (composite != null) composite.Receiver = null;
        (composite, currentEntry) = (null, null);
    }

    static AnimType Pick(List<AnimType> animations) => animations[EngineRandom.ForLooks.Range(0, animations.Count)];

    /// <summary>Returns the animations that can play: the worn clothes may forbid some, and animals have only a few.</summary>
    List<AnimType> Allowed(AnimType[] animations) =>
        [.. animations.Where(type => composite == null || !composite.IsIgnoredAnim(type) && composite.CanPlay(GetClipName(type)))];

    AnimType PoseFor(IdleAnimType type)
    {
        if (composite?.IsHumanType() != true) return AnimType.Standing;
        var isRelaxed = type == IdleAnimType.Talking || type == IdleAnimType.Standing && EngineRandom.ForLooks.Value <= CHANCE_OF_RELAXED_POSE;
        return isRelaxed ? AnimType.Standing2 : AnimType.Standing;
    }

    IEnumerator PlayIdleImpl(IdleAnimType kind, bool queueAtTail)
    {
        if (queueAtTail && currentEntry != null) yield return WaitFor.Message<AnimationCompleted>(this);
        while (composite != null)
        {
            var isFirst = true;
            foreach (var type in MakeRandomIdleAnimationQueue(kind))
            {
                var clip = GetClipName(type);
                currentEntry = isFirst ? composite.Play(clip, false) : composite.QueueAtTail(clip, false, 0);
                // Each starts at a random time, since characters that appear together would otherwise breathe and blink together.
                if (isFirst && currentEntry != null) currentEntry.Time = currentEntry.Clip.Duration * EngineRandom.ForLooks.Range(0f, 0.5f);
                isFirst = false;
                // Poses end at random times, since a group of characters would otherwise move in step.
                if (type == AnimType.Standing && currentEntry != null)
                    currentEntry.ClipEnd = currentEntry.ClipStart + currentEntry.Clip.Duration * EngineRandom.ForLooks.Range(0.5f, 1f);
            }
            yield return WaitFor.Message<AnimationCompleted>(this);
        }
    }

    [Handler]
    void Handle(CompositeRigCharacter.Completed msg)
    {
        if (!ReferenceEquals(msg.Entry, currentEntry)) return;
        currentEntry = null;
        completedMsg.Dispatch(this);
    }
}
