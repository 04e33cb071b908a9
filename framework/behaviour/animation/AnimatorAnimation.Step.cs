/*
 * Moves the player on by one frame. Step, called by the mixer, advances the clips, lets
 * DecideState derive the player's state from theirs, and reports ended or looped clips at the end.
 * Enter also runs when clips are played, paused or stopped, and calls Weigh so that the shares fit
 * the new set of clips.
 */
namespace Quorin;

public partial class AnimatorAnimation
{
    const float LEAST_WEIGHT_SUM = 0.001f;

    /// <summary>
    /// Shared by all players, so Report clears it after each use.
    /// </summary>
    static readonly PlayCompleted playCompletedMsg = new();

    readonly Queue<ClipInfo> notifyQueue = [];

    void Step(float seconds)
    {
        if (IsStopped || IsPaused) return;
        for (var i = 0; i < clipInfoes.Count; i++)
        {
            var info = clipInfoes[i];
            if (!info.Advance(seconds)) continue;
            if (!info.IsLoop || DispatchCompletedWhenLoop) notifyQueue.Enqueue(info);
            if (info.IsLoop) continue;
            info.Despawn();
            // Despawn has moved the next clip to this index, and it would be skipped otherwise.
            i--;
        }
        DecideState();
        // Report this last, because listeners may start and stop clips.
        while (notifyQueue.TryDequeue(out var completed)) Report(completed);
    }

    void DecideState()
    {
        var rolls = false;
        var advances = false;
        foreach (var info in clipInfoes)
        {
            rolls |= info.IsRolling;
            advances |= info.State is PlayState.Playing or PlayState.Delaying;
        }
        // One clip that plays or waits is enough to keep the player going: a paused clip beside a
        // waiting one gives Playing.
        Enter((rolls, advances) switch
        {
            (true, true) => PlayState.Playing,
            (true, false) => PlayState.Paused,
            (false, true) => PlayState.Delaying,
            (false, false) => PlayState.Stopped,
        });
    }

    void Enter(PlayState state)
    {
        State = state;
        if (IsPlaying || IsPaused) mixer.Play();
        else mixer.Stop();
        Weigh();
    }

    void Weigh()
    {
        var incoming = clipInfoes.Find(static info => info.IsCrossFading);
        if (incoming == null && !UseNormalizedWeight) return;

        var sum = 0f;
        foreach (var info in clipInfoes)
            if (info.IsRolling && info != incoming)
                sum += info.AdjustedWeight;
        // Avoids dividing by almost nothing; the weights then stay unscaled.
        if (MathF.Abs(sum) < LEAST_WEIGHT_SUM) sum = 1;

        var incomingShare = incoming == null ? 0 : Math.Clamp(incoming.CurrentTime / incoming.CrossFadeRange, 0, 1);
        // Weights 1 and 3 become 0.25 and 0.75. With a third clip 0.5 s into a cross-fade of 2 s,
        // that clip gets 0.25 and the others share the rest as 0.1875 and 0.5625.
        foreach (var info in clipInfoes)
            if (info.IsRolling)
                info.EffectiveWeight = info == incoming ? incomingShare : (1 - incomingShare) * info.AdjustedWeight / sum;
    }

    void Report(ClipInfo info)
    {
        if (!FilteredOnlyDispatching || MessageReceiver != null)
        {
            playCompletedMsg.ClipInfo = info;
            playCompletedMsg.Dispatch(MessageReceiver);
            playCompletedMsg.Filter = null;
            playCompletedMsg.ClipInfo = null!;
        }
        OnPlayCompleted?.Invoke(info);
    }
}
