namespace Engine;

/// <summary>Moves bones smoothly from where one clip left them to where the next one wants them.</summary>
internal sealed class PoseBlend(Skeleton skeleton)
{
    /// <summary>How long the blend takes, in seconds of game time.</summary>
    public const float Duration = 0.12f;

    readonly BonePose[] from = new BonePose[skeleton.Bones.Length];
    readonly bool[] isLed = new bool[skeleton.Bones.Length];
    float passed = Duration;

    public bool IsRunning => passed < Duration;

    /// <param name="isShown">Whether the bones are as last seen; otherwise bones in a blend keep its starting pose.</param>
    public void Begin(ClipTargets last, ClipTargets next, bool isShown)
    {
        if (isShown)
            for (var i = 0; i < isLed.Length; i++)
                if (isLed[i])
                    from[i] = skeleton.Bones[i].Pose;
        Lead(last);
        Lead(next);
        passed = 0;
    }

    public void Advance(float seconds) => passed += seconds;

    /// <summary>Puts the blended bones to rest, before the clip moves them, so that those it doesn't move blend to their rest.</summary>
    public void Prepare()
    {
        for (var i = 0; i < isLed.Length; i++)
            if (isLed[i])
                skeleton.Bones[i].SetToSetupPose();
    }

    /// <summary>Mixes in the old pose; to be called when the clip has moved the bones.</summary>
    public void Apply()
    {
        if (!IsRunning)
        {
            Array.Clear(isLed);
            return;
        }
        for (var i = 0; i < isLed.Length; i++)
            if (isLed[i])
                skeleton.Bones[i].Pose = BonePose.Lerp(from[i], skeleton.Bones[i].Pose, passed / Duration);
    }

    public void End()
    {
        Prepare();
        Array.Clear(isLed);
        passed = Duration;
    }

    void Lead(ClipTargets targets)
    {
        foreach (var bone in targets.Bones)
            if (bone >= 0 && !isLed[bone])
                (from[bone], isLed[bone]) = (skeleton.Bones[bone].Pose, true);
    }
}
