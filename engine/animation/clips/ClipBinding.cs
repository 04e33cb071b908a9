namespace Engine;

/// <summary>The members that a clip moves at and below one node. A missing one is skipped, with a single warning.</summary>
internal sealed class ClipBinding
{
    static readonly HashSet<(string Clip, string Path, string Member)> Missed = [];

    readonly SceneNode root;
    readonly AnimatedMember?[] members;

    public ClipBinding(AnimationClip clip, SceneNode root)
    {
        (Clip, this.root) = (clip, root);
        members = new AnimatedMember?[clip.Curves.Count];
        for (var i = 0; i < members.Length; i++) members[i] = Find(clip.Curves[i]);
    }

    public AnimationClip Clip { get; }

    public AnimatedMember? Member(int curve)
    {
        // Code may have put another node in the place of the first one.
        if (members[curve] is { IsAlive: false }) members[curve] = Find(Clip.Curves[curve]);
        return members[curve];
    }

    public void Apply(float time)
    {
        for (var i = 0; i < members.Length; i++)
        {
            var curve = Clip.Curves[i];
            Member(i)?.Set(curve.At(time), curve.Lines.Length);
        }
    }

    AnimatedMember? Find(ClipCurve curve)
    {
        Transform? place = root.Transform;
        foreach (var step in curve.Path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            if (step != ".")
                place = place?.FindBelow(step);
        var member = place == null ? null : AnimatedMember.Find(place.Node, curve.Member);
        if (member == null && Missed.Add((Clip.Name, curve.Path, curve.Member)))
            EngineConsole.Warning($"The clip {Clip.Name} finds no {curve.Member} at \"{curve.Path}\" below {root.Name}");
        return member;
    }
}
