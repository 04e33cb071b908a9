namespace Quorin;

/// <summary>Priority, kind, chore scheme and switches of a handler, packed into one integer.</summary>
public struct HandlerDesc : IEquatable<HandlerDesc>
{
    public const int CHORE_SCHEME_SHIFT = 28;
    public const int DISPATCH_KIND_SHIFT = 25;
    public const int PRIORITY_SHIFT = 0;
    const int MAX_PRIORITY = 10000;

    public static readonly HandlerDesc Default = From(HandlerPriority.Default);

    public Flag Flags;

    [Flags]
    public enum Flag : uint
    {
        /// <summary>The handler is removed when it receives its first message.</summary>
        Once = 0x80000000,
        ChoreSchemeMask = 0x70000000,
        Debug = 0x08000000,
        DispatchKindMask = 0x06000000,
        PriorityMask = 0x0000FFFF,
    }

    public int Priority
    {
        readonly get => GetInt(Flag.PriorityMask, PRIORITY_SHIFT);
        set => SetInt(Flag.PriorityMask, Math.Clamp(value, 0, MAX_PRIORITY), PRIORITY_SHIFT);
    }

    public ChoreScheme Scheme
    {
        readonly get => (ChoreScheme)GetInt(Flag.ChoreSchemeMask, CHORE_SCHEME_SHIFT);
        set => SetInt(Flag.ChoreSchemeMask, (int)value, CHORE_SCHEME_SHIFT);
    }

    public DispatchKind Kind
    {
        readonly get => (DispatchKind)GetInt(Flag.DispatchKindMask, DISPATCH_KIND_SHIFT);
        set => SetInt(Flag.DispatchKindMask, (int)value, DISPATCH_KIND_SHIFT);
    }

    public bool Once
    {
        readonly get => GetFlag(Flag.Once);
        set => SetFlag(Flag.Once, value);
    }

    public bool Debug
    {
        readonly get => GetFlag(Flag.Debug);
        set => SetFlag(Flag.Debug, value);
    }

    public static HandlerDesc From(int priority, ChoreScheme scheme = ChoreScheme.Default, DispatchKind kind = DispatchKind.Default, bool once = false) =>
        new() { Priority = priority, Scheme = scheme, Kind = kind, Once = once };

    public static HandlerDesc From(HandlerPriority priority, ChoreScheme scheme = ChoreScheme.Default, DispatchKind kind = DispatchKind.Default, bool once = false) =>
        From((int)priority, scheme, kind, once);

    /// <summary>Whether both have the same priority, kind and scheme.</summary>
    public readonly bool TraitEquals(HandlerDesc rhs) => ((Flags ^ rhs.Flags) & ~(Flag.Once | Flag.Debug)) == 0;

    public readonly bool Equals(HandlerDesc other) => Flags == other.Flags;
    public override readonly bool Equals(object? obj) => obj is HandlerDesc other && Equals(other);
    public override readonly int GetHashCode() => (int)Flags;
    public override readonly string ToString() => $"{Kind}, {Priority}, {Scheme}{(Once ? ", once" : "")}";

    public static bool operator ==(HandlerDesc lhs, HandlerDesc rhs) => lhs.Flags == rhs.Flags;
    public static bool operator !=(HandlerDesc lhs, HandlerDesc rhs) => lhs.Flags != rhs.Flags;
    public static explicit operator uint(HandlerDesc desc) => (uint)desc.Flags;

    /// <summary>Whether any bit of <paramref name="flag"/> is set.</summary>
    public readonly bool GetFlag(Flag flag) => (Flags & flag) != 0;

    public void SetFlag(Flag flag, bool on) => Flags = on ? Flags | flag : Flags & ~flag;

    public readonly int GetInt(Flag mask, int shift) => (int)((uint)(Flags & mask) >> shift);

    public void SetInt(Flag mask, int value, int shift) => Flags = (Flags & ~mask) | ((Flag)((uint)value << shift) & mask);
}
