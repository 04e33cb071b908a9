namespace Engine;

/// <summary>A sound while the mixer plays it. Its volume changes over a few milliseconds, as sudden changes would click.</summary>
internal sealed class MixedSound(SoundSamples samples, MixBus bus)
{
    /// <summary>How far the volume moves with each sample: from silent to full in a hundredth of a second.</summary>
    const float Step = 1f / (0.01f * Mixer.Rate);

    /// <summary>The position in the clip, in samples; below 0 during the delay.</summary>
    double at = double.NaN;
    float left, right;
    bool ending;

    public MixBus Bus => bus;
    public float Volume { get; set; } = 1;

    /// <summary>Where the sound comes from: -1 is left, 1 is right.</summary>
    public float Pan { get; init; }
    public float Pitch { get; init; } = 1;
    public bool Loops { get; init; }
    public bool IsSong { get; init; }

    /// <summary>The seconds until the sound begins.</summary>
    public float Delay { get; init; }

    /// <summary>Whether the sound fades out quickly and then waits at its place.</summary>
    public bool Paused { get; set; }
    public bool IsOver { get; private set; }

    /// <summary>Whether this is an effect, neither a song nor a loop, that hasn't begun yet.</summary>
    public bool IsEffectToCome => double.IsNaN(at) && !Loops && !IsSong;

    /// <summary>Ends the sound with a quick fade.</summary>
    public void End() => ending = true;

    /// <summary>Adds the next piece of the sound to samples that belong to the left and right side in turn.</summary>
    public void AddTo(Span<float> stereo, bool waits)
    {
        // A sound that is ended before it begins is never heard.
        if (ending && (double.IsNaN(at) || at < 0)) IsOver = true;
        if (IsOver || Paused && !ending && left <= 0 && right <= 0) return;
        var speed = (double)Pitch * samples.Format.Rate / Mixer.Rate;
        var (goalLeft, goalRight) = ending || Paused ? (0, 0) : (Volume * MathF.Min(1, 1 - Pan), Volume * MathF.Min(1, 1 + Pan));
        if (double.IsNaN(at)) (at, left, right) = (-Delay * Mixer.Rate * speed, goalLeft, goalRight);
        if (waits) samples.WaitFor((int)Math.Min(int.MaxValue, at + stereo.Length * speed) + 2);
        else samples.Start();
        Mix(stereo, speed, goalLeft, goalRight);
        if (ending && left <= 0 && right <= 0) IsOver = true;
    }

    void Mix(Span<float> stereo, double speed, float goalLeft, float goalRight)
    {
        var format = samples.Format;
        // The count is read before the data, since the decoder makes room for all samples before it counts any.
        var (available, last) = (samples.Available, format.Frames - 1);
        var data = samples.Data;
        for (var i = 0; i < stereo.Length; i += 2, at += speed)
        {
            if (at < 0) continue;
            if (at > last)
            {
                if (!Loops || last <= 0)
                {
                    IsOver = true;
                    return;
                }
                if (at >= format.Frames) at -= format.Frames;
            }
            var frame = (int)at;
            // The sound waits until this part is decoded, instead of losing it.
            if (frame >= available) break;
            var next = frame < last ? frame + 1 : 0;
            var part = (float)(at - frame);
            var (l, r) = (data[frame * format.Channels], data[(frame + 1) * format.Channels - 1]);
            left += Math.Clamp(goalLeft - left, -Step, Step);
            right += Math.Clamp(goalRight - right, -Step, Step);
            stereo[i] += (l + (data[next * format.Channels] - l) * part) * left / short.MaxValue;
            stereo[i + 1] += (r + (data[(next + 1) * format.Channels - 1] - r) * part) * right / short.MaxValue;
        }
    }
}
