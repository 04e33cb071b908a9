using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Quorin;

/// <summary>Remembers in which life an object was when something was addressed to it.</summary>
readonly struct LifeStamp
{
    static readonly ConcurrentDictionary<Type, FieldInfo?> closureOwners = [];

    readonly ILiving? target;
    readonly int lifeNumber;

    public LifeStamp(object? target)
    {
        this.target = target as ILiving;
        lifeNumber = this.target?.LifeNumber ?? 0;
    }

    public bool IsOver => target != null && target.LifeNumber != lifeNumber;

    /// <summary>The object whose code a delegate runs, even if the delegate is a lambda in a closure.</summary>
    public static object? OwnerOf(Delegate handler)
    {
        var owner = handler.Target;
        while (owner != null && closureOwners.GetOrAdd(owner.GetType(), FindOwnerField) is { } field)
            owner = field.GetValue(owner);
        return owner;
    }

    /// <summary>Finds the field in which a closure keeps that object ("...__this"), or the closure around it ("...__locals...").</summary>
    static FieldInfo? FindOwnerField(Type type)
    {
        if (!type.IsDefined(typeof(CompilerGeneratedAttribute), false)) return null;
        var fields = type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        return Array.Find(fields, field => field.Name.EndsWith("__this")) ?? Array.Find(fields, field => field.Name.Contains("__locals"));
    }
}
