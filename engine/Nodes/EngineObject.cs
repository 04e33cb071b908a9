/*
 * Gives nodes, components and assets one notion of being alive, based on the IsDestroyed flag. The
 * operators and the bool conversion look at that flag, while Equals and the hash code go by
 * reference alone.
 */
namespace Engine;

[Flags]
public enum HideFlags { None = 0, HideInHierarchy = 1, DontSave = 20, KeepLoaded = 32 }

/// <summary>Nodes, components and assets. A destroyed one equals null, so never test with "is null", "?." or "??".</summary>
public abstract class EngineObject
{
    public virtual string Name { get; set; } = "";
    public int Id { get; }
    public HideFlags HideFlags { get; set; }
    internal bool IsDestroyed { get; set; }

    /// <summary>
    /// The first test settles two nulls, so the others can read the flag of the side that is not
    /// null. Two different destroyed objects are therefore unequal, though each equals null.
    /// </summary>
    public static bool operator ==(EngineObject? a, EngineObject? b) =>
        ReferenceEquals(a, b) || a is null && b!.IsDestroyed || b is null && a!.IsDestroyed;

    public static bool operator !=(EngineObject? a, EngineObject? b) => !(a == b);
    public static implicit operator bool(EngineObject? o) => o is not null && !o.IsDestroyed;

    /// <summary>The same test for references of an interface or object type.</summary>
    public static bool IsAlive(object? o) => o is not null && o is not EngineObject { IsDestroyed: true };

    public static T Instantiate<T>(T source, Transform? parent = null, bool keepWorld = false) where T : EngineObject => throw new NotImplementedException();
    public static void Destroy(EngineObject? o, float delay = 0) => throw new NotImplementedException();
    public static void DestroyNow(EngineObject? o) => throw new NotImplementedException();
    public static void KeepAcrossLoads(SceneNode node) => throw new NotImplementedException();

    /// <summary>
    /// Ignores destruction, so a destroyed object can still be found and removed as a dictionary
    /// key.
    /// </summary>
    public sealed override bool Equals(object? other) => ReferenceEquals(this, other);
    public sealed override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(this);
    public override string ToString() => $"{Name} ({GetType().Name})";
}
