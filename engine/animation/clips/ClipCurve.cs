namespace Engine;

/// <summary>The values that a clip gives to one member of one node: a line for each of its numbers, or one for all of them.</summary>
internal sealed record ClipCurve(string Path, string Member, AnimationCurve[] Lines, bool IsStepped)
{
    public Vector4 At(float time)
    {
        var value = new Vector4(Line(Lines[0], time));
        for (var i = 1; i < Lines.Length; i++) value[i] = Line(Lines[i], time);
        return value;
    }

    float Line(AnimationCurve line, float time)
    {
        if (!IsStepped) return line.Evaluate(time);
        var i = line.Keys.Count - 1;
        while (i > 0 && line.Keys[i].Time > time) i--;
        return line.Keys[i].Value;
    }
}
