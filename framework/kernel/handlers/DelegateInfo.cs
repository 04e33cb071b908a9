using System.Reflection;

namespace Quorin;

/// <summary>Identifies a handler by its object and its method, so that it can be found again.</summary>
public readonly struct DelegateInfo(object? target, MethodInfo? method) : IEquatable<DelegateInfo>
{
    public static readonly DelegateInfo Null;

    public readonly object? Target = target;
    public readonly MethodInfo? Method = method;

    public DelegateInfo(Delegate? handler) : this(handler?.Target, handler?.Method) { }

    public bool Equals(DelegateInfo other) => ReferenceEquals(Target, other.Target) && Method == other.Method;
    public override bool Equals(object? obj) => obj is DelegateInfo other && Equals(other);
    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(Target) ^ (Method?.GetHashCode() ?? 0);
    public override string ToString() => Method?.DumpString() ?? "";

    public static bool operator ==(DelegateInfo lhs, DelegateInfo rhs) => lhs.Equals(rhs);
    public static bool operator !=(DelegateInfo lhs, DelegateInfo rhs) => !lhs.Equals(rhs);
}
