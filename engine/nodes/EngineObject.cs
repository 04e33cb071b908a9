using System.Diagnostics.CodeAnalysis;

namespace Engine;

[Flags]
public enum HideFlags { None = 0, HideInHierarchy = 1, DontSave = 20, KeepLoaded = 32 }

/// <summary>The base of nodes, components and assets. A destroyed one equals null, so never test with "is null", "?." or "??".</summary>
public abstract class EngineObject
{
    static int lastId;

    protected EngineObject() => Id = Interlocked.Increment(ref lastId);

    public virtual string Name { get; set; } = "";

    /// <summary>The object's number. A transform that becomes a rectangle keeps it, so both references mean the same.</summary>
    public int Id { get; internal init; }
    public HideFlags HideFlags { get; set; }
    internal bool IsDestroyed { get; set; }

    /// <summary>True from the request to destroy the object until the end of the frame, when it is carried out.</summary>
    internal bool IsDoomed { get; set; }

    /// <summary>The copy of this object, set while its tree is being copied.</summary>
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

    /// <summary>Whether an object is there and not destroyed; for references of an interface type or of type object.</summary>
    public static bool IsAlive([NotNullWhen(true)] object? o) => o is not null && o is not EngineObject { IsDestroyed: true };

    /// <summary>Copies an asset, or a node with all below it. Settings are copied, but not the state of the run.</summary>
    public static T Instantiate<T>(T source, Transform? parent = null, bool keepWorld = false) where T : EngineObject =>
        source == null ? throw new ArgumentNullException(nameof(source)) : (T)NodeCopier.Copy(source, parent, keepWorld);

    /// <summary>Destroys an object at the end of the frame, or of the frame in which the delay is over, in seconds of game time.</summary>
    public static void Destroy(EngineObject? o, float delay = 0) => Destruction.Request(o, delay);
    public static void DestroyNow(EngineObject? o) => Destruction.Perform(o);

    /// <summary>Lets the whole tree that a node stands in outlive the next scene.</summary>
    public static void KeepAcrossLoads(SceneNode node) => node.Transform.Root.Node.IsKept = true;

    public sealed override bool Equals(object? other) => other is EngineObject o && o.Id == Id;
    public sealed override int GetHashCode() => Id;
    public override string ToString() => $"{Name} ({GetType().Name})";

    /// <summary>Makes a copy of an asset. By default only settings are copied; kinds of assets with more to copy override this.</summary>
    internal virtual EngineObject CopyAsset()
    {
        var copy = (EngineObject)Activator.CreateInstance(GetType(), nonPublic: true)!;
        copy.Name = Name;
        ValueCopy.Members(this, copy);
        return copy;
    }

    /// <summary>Frees the memory that an asset holds outside of the managed one, such as on the graphics card.</summary>
    internal virtual void Release() { }
}
