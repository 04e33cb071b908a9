/*
 * Keeps the state of one clip in the player and passes it on to the clip's input in the mixer. The
 * player's Spawn takes an object from the pool or makes one, Setup fills it, and Start or Wait
 * sets it going. Advance then follows it frame by frame, until Despawn returns it to the pool.
 * Changes of state go through Enter, which brings the input into line. Callers may still hold an
 * object that is back in the pool, so Pause, Resume, Remove and the checked setters refuse it
 * while IsValid is false.
 */
namespace Quorin;

public partial class AnimatorAnimation
{
    /// <summary>A clip in the player. It becomes invalid when it ends, and valid again when the same clip is played again.</summary>
    public interface IClipInfo
    {
        AnimatorAnimation Holder { get; }
        bool IsValid { get; }
        AnimationClip Clip { get; }
        float Length { get; }
        bool IsLoop { get; set; }
        float Speed { get; set; }
        float Weight { get; set; }

        /// <summary>Seconds until the clip starts. Setting it while the clip plays interrupts the clip for that long.</summary>
        float DelayTime { get; set; }
        float FadeInRange { get; set; }
        float FadeOutRange { get; set; }
        float CrossFadeRange { get; set; }

        /// <summary>What the clip is doing. A clip that is paused during its delay counts as stopped.</summary>
        PlayState State { get; }
        float CurrentTime { get; set; }

        /// <summary>The clip's share in the mix, after fading and normalising.</summary>
        float EffectiveWeight { get; }

        bool Pause();
        bool Resume();
        bool Remove();
    }

    sealed class ClipInfo(AnimatorAnimation holder, ClipInput input) : IClipInfo
    {
        float speed, weight, delayTime, fadeInRange, fadeOutRange, crossFadeRange, currentTime;

        public AnimatorAnimation Holder => holder;
        public AnimationClip Clip => input.Clip;
        public float Length => Clip.Length;
        public bool IsValid { get; private set; }
        public bool IsLoop { get; set; }
        public PlayState State { get; private set; }
        /// <summary>
        /// The clip's own weight times its fade. Weigh reads this and writes the final share to
        /// EffectiveWeight, so the two must stay apart.
        /// </summary>
        public float AdjustedWeight { get; private set; }
        public float EffectiveWeight { get => input.Weight; set => input.Weight = value; }

        public float Speed
        {
            get => speed;
            set
            {
                if (!CheckValid() || !CheckSpeedArg(value)) return;
                speed = value;
                input.Speed = value * holder.PlaySpeed;
            }
        }

        public float Weight
        {
            get => weight;
            set
            {
                if (!CheckValid()) return;
                weight = value;
                // Written to the input directly as well, because Weigh changes nothing when there
                // is neither normalising nor a cross-fade.
                EffectiveWeight = AdjustedWeight = value * FadeFactor;
                holder.Weigh();
            }
        }

        public float DelayTime
        {
            get => delayTime;
            set
            {
                if (!CheckValid() || !CheckDelayArg(value)) return;
                delayTime = value;
                // A clip that is still waiting only gets the new delay. A rolling one goes back to
                // waiting but keeps currentTime, so it later goes on from the same place.
                if (!IsRolling) return;
                Enter(PlayState.Delaying);
                holder.Weigh();
            }
        }

        public float FadeInRange { get => fadeInRange; set => SetRange(ref fadeInRange, value); }
        public float FadeOutRange { get => fadeOutRange; set => SetRange(ref fadeOutRange, value); }
        public float CrossFadeRange { get => crossFadeRange; set => SetRange(ref crossFadeRange, value); }

        public float CurrentTime
        {
            get => currentTime;
            set
            {
                if (CheckValid()) input.Time = currentTime = value;
            }
        }

        public bool IsRolling => State is PlayState.Playing or PlayState.Paused;
        public bool IsCrossFading => IsRolling && crossFadeRange > 0 && currentTime <= crossFadeRange;

        public float RemainingTime
        {
            get
            {
                // The first case keeps a clip that is exactly at its end at 0 seconds left, where
                // the remainder would give a whole round. With Length 2, currentTime 5, speed 0.5,
                // PlaySpeed 1 and a delay of 1, inRound is 1 and the result is 1 / 0.5 + 1 = 3.
                var inRound = currentTime <= Length ? currentTime : Length > 0 ? currentTime % Length : 0;
                return (Length - inRound) / (holder.PlaySpeed * speed) + delayTime;
            }
        }

        float FadeFactor
        {
            get
            {
                // With Length 4, a fade-in of 1 and a fade-out of 2, the factor is 0.25 at 0.25 s,
                // 1 at 2 s and 0.5 at 3 s. Where both ranges overlap, the fade-in wins.
                if (fadeInRange > 0 && currentTime <= fadeInRange) return Math.Clamp(currentTime / fadeInRange, 0, 1);
                return fadeOutRange > 0 ? Math.Clamp((Length - currentTime) / fadeOutRange, 0, 1) : 1;
            }
        }

        /// <summary>
        /// The player's own Pause and Resume call Hold and Release instead, and settle the player's
        /// state once after all clips.
        /// </summary>
        public bool Pause() => CheckValid() && TellHolder(Hold());
        public bool Resume() => CheckValid() && TellHolder(Release());

        public bool Remove()
        {
            if (!CheckValid()) return false;
            Despawn();
            holder.DecideState();
            return true;
        }

        public void Setup(Order order)
        {
            IsValid = true;
            IsLoop = order.Loop;
            speed = order.Speed;
            EffectiveWeight = AdjustedWeight = weight = order.Weight;
            fadeInRange = order.FadeIn;
            fadeOutRange = order.FadeOut;
            // Start or Wait has to follow, because only Enter hands the time and speed to the
            // input.
            currentTime = crossFadeRange = 0;
        }

        public void Start()
        {
            delayTime = 0;
            Enter(PlayState.Playing);
        }

        public void Wait(float delay, float crossFade)
        {
            delayTime = delay;
            crossFadeRange = crossFade;
            // In a paused player the delay must not run. Stopped marks a held delay, which Release
            // turns into Delaying.
            Enter(holder.IsPaused ? PlayState.Stopped : PlayState.Delaying);
        }

        public bool Hold() => Switch(PlayState.Playing, PlayState.Paused) || Switch(PlayState.Delaying, PlayState.Stopped);
        public bool Release() => Switch(PlayState.Paused, PlayState.Playing) || Switch(PlayState.Stopped, PlayState.Delaying);

        public void Despawn()
        {
            IsValid = false;
            Enter(PlayState.Stopped);
            // Shortens the player's list at once, so a loop over it by index has to step back
            // after this call.
            holder.clipInfoes.Remove(this);
            holder.clipInfoPool.Add(this);
        }

        /// <summary>Moves the clip forward; true when it has reached its end, or the end of a round if it loops.</summary>
        public bool Advance(float seconds)
        {
            if (State == PlayState.Delaying)
            {
                // The delay counts the seconds of the step, while a playing clip takes its time
                // from the input. What a step overshoots the delay by isn't added to the clip.
                delayTime -= seconds;
                if (delayTime > 0) return false;
                Start();
                // Otherwise a clip that fades in would be fully visible in its first frame.
                AdjustedWeight = weight * FadeFactor;
                return false;
            }
            if (State != PlayState.Playing) return false;

            var lastTime = currentTime;
            currentTime = input.Time;
            AdjustedWeight = weight * FadeFactor;
            if (!IsLoop) return currentTime >= Length;
            // A round has ended when the number of whole rounds changes: with Length 2, going from
            // 1.9 to 2.1 changes it from 0 to 1. The check of Length comes first, as it is the
            // divisor.
            if (Length <= 0 || MathF.Floor(lastTime / Length) == MathF.Floor(currentTime / Length)) return false;
            // In the same example, a clip that is itself marked as looping goes on at 0.1, and any
            // other starts again at 0.
            input.Time = currentTime = Clip.Loop ? currentTime - Length : 0;
            return true;
        }

        bool Switch(PlayState from, PlayState to)
        {
            if (State != from) return false;
            Enter(to);
            return true;
        }

        void Enter(PlayState state)
        {
            State = state;
            // A paused clip stays connected and keeps its part in the mix; a waiting or stopped
            // one has none.
            input.Connected = IsRolling;
            input.Time = currentTime;
            // PlaySpeed is read here, which is why a change of it reaches a clip only when it next
            // enters a state or gets a new speed.
            input.Speed = speed * holder.PlaySpeed;
            if (state == PlayState.Playing) Compatible.PlayablePlay(input);
            else Compatible.PlayablePause(input);
        }

        bool TellHolder(bool changed)
        {
            if (changed) holder.DecideState();
            return changed;
        }

        void SetRange(ref float range, float value)
        {
            if (CheckValid() && CheckRangeArg(value)) range = value;
        }

        bool CheckValid() => IsValid || Refuse("ClipInfo.CheckValid(): Accessed invalid object.");
    }
}
