namespace Engine;

/// <summary>A member that curves can move, seen as up to four numbers.</summary>
internal abstract class AnimatedMember
{
    static readonly string[] PartNames = ["xr", "yg", "zb", "wa"];

    /// <summary>How many numbers the member has.</summary>
    protected abstract int Count { get; }

    public abstract bool IsAlive { get; }
    public abstract Vector4 Value { get; set; }

    /// <summary>Writes the first <paramref name="count"/> numbers and leaves the others; a count of 1 sets them all.</summary>
    public void Set(Vector4 value, int count)
    {
        if (count > 1 && count < Count)
        {
            var all = Value;
            for (var i = 0; i < count; i++) all[i] = value[i];
            value = all;
        }
        Value = value;
    }

    /// <summary>Finds a member by its name in clips, such as "pos", "scale.x" or "Image.color.a"; null when there is none.</summary>
    public static AnimatedMember? Find(SceneNode node, string name)
    {
        var steps = name.Split('.');
        AnimatedMember? whole;
        int used;
        if (PlaceMember.Of(node, steps[0]) is { } place) (whole, used) = (place, 1);
        else if (steps.Length > 1 && ComponentOf(node, steps[0]) is { } component) (whole, used) = (ComponentMember.Find(component, steps[1]), 2);
        else return null;

        if (whole == null || steps.Length == used) return whole;
        var part = Array.FindIndex(PartNames, names => steps[used].Length == 1 && names.Contains(char.ToLowerInvariant(steps[used][0])));
        return steps.Length == used + 1 && part >= 0 && part < whole.Count ? new PartMember(whole, part) : null;
    }

    static Component? ComponentOf(SceneNode node, string className)
    {
        var found = new List<Component>();
        node.GetComponents(found);
        return found.Find(component => component.GetType().Name.Equals(className, StringComparison.OrdinalIgnoreCase));
    }

    sealed class PartMember(AnimatedMember whole, int part) : AnimatedMember
    {
        protected override int Count => 1;
        public override bool IsAlive => whole.IsAlive;

        public override Vector4 Value
        {
            get => new(whole.Value[part]);
            set
            {
                var all = whole.Value;
                if (all[part] == value.X) return;
                all[part] = value.X;
                whole.Value = all;
            }
        }
    }
}
