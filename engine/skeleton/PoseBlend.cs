namespace Engine;

/// <summary>Leads bones softly from where one clip left them to where the next one wants them.</summary>
internal sealed class PoseBlend(Skeleton skeleton)
{
    /// <summary>In seconds of the game.</summary>
    public const float Duration = 0.12f;

    readonly BonePose[] from = new BonePose[skeleton.Bones.Length];
    readonly bool[] isLed = new bool[skeleton.Bones.Length];
    float passed = Duration;

    public bool IsRunning => passed < Duration;

    /// <param name="isShown">The bones stand as they were last seen; otherwise those that are led already come from further back.</param>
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

    /// <summary>To be called before the clip moves the bones: what it does not move goes to rest.</summary>
    public void Prepare()
    {
        for (var i = 0; i < isLed.Length; i++)
            if (isLed[i])
                skeleton.Bones[i].SetToSetupPose();
    }

    /// <summary>To be called when the bones stand where the clip wants them.</summary>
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
