namespace Engine;

/// <summary>Mixes the sounds of one bus, with its own volume and the volume and cut-off of the current snapshot.</summary>
internal sealed class MixBus(SoundBus shown)
{
    /// <summary>The frequency in Hertz from which on nothing is cut off.</summary>
    const float Open = 20000;

    readonly float[] held = new float[4];
    float[] sum = [];
    float gain = -1, share = 1;
    Ramp volume = new(1), cutOff = new(MathF.Log(Open));

    public SoundBus Shown => shown;

    public void Follow(BusSetting? setting, float seconds)
    {
        volume.GoTo(setting?.Volume ?? 1, seconds);
        cutOff.GoTo(MathF.Log(setting is { CutOff: > 0 } ? Math.Clamp(setting.CutOff, 20, Open) : Open), seconds);
    }

    public Span<float> Clear(int length)
    {
        if (sum.Length < length) sum = new float[length];
        var part = sum.AsSpan(0, length);
        part.Clear();
        return part;
    }

    public void AddTo(Span<float> stereo)
    {
        var seconds = stereo.Length / 2 / (float)Mixer.Rate;
        var goal = (shown.Muted ? 0 : shown.Volume) * volume.Move(seconds);
        var frequency = MathF.Exp(cutOff.Move(seconds));
        var goalShare = frequency < Open * 0.99f ? 1 - MathF.Exp(-2 * MathF.PI * frequency / Mixer.Rate) : 1;
        if (gain < 0) gain = goal;
        var rise = (goal - gain) / (stereo.Length / 2);
        var opening = (goalShare - share) / (stereo.Length / 2);
        for (var i = 0; i < stereo.Length; i++)
        {
            // Two gentle filters in a row make it sound as if behind a closed door. They close and open sample by sample, as a jump
            // would click.
            var side = i & 1;
            held[side] += (sum[i] - held[side]) * share;
            held[side + 2] += (held[side] - held[side + 2]) * share;
            stereo[i] += held[side + 2] * gain;
            if (side == 0) continue;
            gain += rise;
            share += opening;
        }
        gain = goal;
        share = goalShare;
    }

    /// <summary>A number that moves evenly to another one over some time.</summary>
    struct Ramp(float value)
    {
        float present = value, goal = value, left;

        public void GoTo(float value, float seconds)
        {
            (goal, left) = (value, seconds);
            if (seconds <= 0) present = value;
        }

        public float Move(float seconds)
        {
            if (left <= seconds) present = goal;
            else present += (goal - present) * seconds / left;
            left = MathF.Max(0, left - seconds);
            return present;
        }
    }
}
