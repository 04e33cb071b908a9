using System.Diagnostics.CodeAnalysis;

namespace Engine;

[Flags]
public enum HideFlags { None = 0, HideInHierarchy = 1, DontSave = 20, KeepLoaded = 32 }

/// <summary>Nodes, components and assets. A destroyed one equals null, so never test with "is null", "?." or "??".</summary>
public abstract class EngineObject
{
    static int lastId;

    protected EngineObject() => Id = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>Two handles with the same id are the same object: a transform that became a rectangle keeps the id.</summary>
    public int Id { get; internal init; }
    public HideFlags HideFlags { get; set; }
    internal bool IsDestroyed { get; set; }

    /// <summary>Destruction was asked for and comes at the end of the frame.</summary>
    internal bool IsDoomed { get; set; }

    /// <summary>The copy of this object while its tree is being copied.</summary>
    internal EngineObject? Twin { get; set; }

    public static bool operator ==(EngineObject? a, EngineObject? b)
    {
        if (ReferenceEquals(a, b)) return true;
        if (a is null) return b!.IsDestroyed;
        if (b is null) return a.IsDestroyed;
        return a.Id == b.Id;
    }

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
    public static implicit operator bool([NotNullWhen(true)] EngineObject? o) => o is not null && !o.IsDestroyed;

    /// <summary>Whether something is there and not destroyed, for references of an interface or object type.</summary>
    public static bool IsAlive([NotNullWhen(true)] object? o) => o is not null && o is not EngineObject { IsDestroyed: true };

    /// <summary>Copies a node with all below it, the node of a component, or an asset. Settings go along, the state of the run does not.</summary>
    public static T Instantiate<T>(T source, Transform? parent = null, bool keepWorld = false) where T : EngineObject =>
        source == null ? throw new ArgumentNullException(nameof(source)) : (T)NodeCopier.Copy(source, parent, keepWorld);

    /// <summary>Destroys at the end of this frame, or of the frame in which the delay (in game time) is over.</summary>
    public static void Destroy(EngineObject? o, float delay = 0) => Destruction.Request(o, delay);
    public static void DestroyNow(EngineObject? o) => Destruction.Perform(o);

    /// <summary>The tree that this node stands in outlives the next scene.</summary>
    public static void KeepAcrossLoads(SceneNode node) => node.Transform.Root.Node.IsKept = true;

    public sealed override bool Equals(object? other) => other is EngineObject o && o.Id == Id;
    public sealed override int GetHashCode() => Id;
    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>A copy of an asset; the settings alone unless a kind knows better.</summary>
    internal virtual EngineObject CopyAsset()
    {
        var copy = (EngineObject)Activator.CreateInstance(GetType(), nonPublic: true)!;
        copy.Name = Name;
        ValueCopy.Members(this, copy);
        return copy;
    }

    /// <summary>Frees what an asset holds outside of managed memory.</summary>
    internal virtual void Release() { }
}
