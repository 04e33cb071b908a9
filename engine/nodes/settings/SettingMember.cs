/*
 * Turns a reflected field or property into an accessor that other code can use without knowing its
 * type. `Create` uses reflection once to close a generic class over the member's types, and that
 * class builds its delegates as it is constructed. Later calls to `Get`, `Set` and `Copy` pass
 * through the typed `Read` and `Write`, which run those delegates. Copying duplicates a value only
 * if two owners must not share it.
 */
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>One setting of a class, read and written without reflection, and mostly without boxing.</summary>
internal abstract class SettingMember(string name, bool renamed, Type type)
{
    public string Name => name;

    /// <summary>Whether an attribute gives the member another name in templates.</summary>
    public bool Renamed => renamed;
    public Type Type => type;

    public abstract object? Get(object owner);
    public abstract void Set(object owner, object? value);
    public abstract void Copy(object from, object to);

    internal static SettingMember Create(MemberInfo member, string name, bool renamed, Type owner)
    {
        if (member is FieldInfo field)
            return (SettingMember)Activator.CreateInstance(typeof(FieldMember<>).MakeGenericType(field.FieldType), field, name, renamed)!;
        var property = (PropertyInfo)member;
        // An open delegate takes a structure's `this` by reference, which `Func` and `Action`
        // can't express, so structures need their own class.
        var kind = owner.IsValueType ? typeof(ValuePropertyMember<,>) : typeof(PropertyMember<,>);
        // Closing over the declaring type, not `owner`, lets an inherited property accept
        // instances of each derived class.
        return (SettingMember)Activator.CreateInstance(kind.MakeGenericType(property.DeclaringType!, property.PropertyType), property, name, renamed)!;
    }
}

internal abstract class SettingMember<T>(string name, bool renamed) : SettingMember(name, renamed, typeof(T))
{
    /// <summary>
    /// Plain values are assigned as they are, without boxing. `EngineObject` itself is excluded
    /// because such a member may hold a node or component, whose reference has to lead to its copy.
    /// </summary>
    static readonly bool isPlain = SettingTypes.IsValue(typeof(T)) || typeof(EngineObject).IsAssignableFrom(typeof(T)) && !SettingTypes.IsInTree(typeof(T)) && typeof(T) != typeof(EngineObject);

    public abstract T Read(object owner);
    public abstract void Write(object owner, T value);

    public sealed override object? Get(object owner) => Read(owner);
    /// <summary>
    /// The cast only unboxes and converts no numbers: a boxed int for a float member throws, as
    /// does null for a structure that isn't nullable.
    /// </summary>
    public sealed override void Set(object owner, object? value) => Write(owner, (T)value!);
    public sealed override void Copy(object from, object to) =>
        Write(to, isPlain ? Read(from) : (T)ValueCopy.Of(Read(from))!);
}

internal sealed class PropertyMember<TOwner, T>(PropertyInfo property, string name, bool renamed) : SettingMember<T>(name, renamed) where TOwner : class
{
    /// <summary>
    /// Both accessors must exist, whether public or not, or construction fails.
    /// </summary>
    readonly Func<TOwner, T> get = property.GetMethod!.CreateDelegate<Func<TOwner, T>>();
    readonly Action<TOwner, T> set = property.SetMethod!.CreateDelegate<Action<TOwner, T>>();

    public override T Read(object owner) => get((TOwner)owner);
    public override void Write(object owner, T value) => set((TOwner)owner, value);
}

/// <summary>A property of a structure. The structure is changed inside its box.</summary>
internal sealed class ValuePropertyMember<TOwner, T>(PropertyInfo property, string name, bool renamed) : SettingMember<T>(name, renamed) where TOwner : struct
{
    delegate T Getter(ref TOwner owner);
    delegate void Setter(ref TOwner owner, T value);

    readonly Getter get = property.GetMethod!.CreateDelegate<Getter>();
    readonly Setter set = property.SetMethod!.CreateDelegate<Setter>();

    /// <summary>
    /// `Unsafe.Unbox` refers to the contents of the box. An ordinary cast would copy the structure,
    /// and `Write` would then change only that copy. Callers must keep using the same box to see
    /// the change.
    /// </summary>
    public override T Read(object owner) => get(ref Unsafe.Unbox<TOwner>(owner));
    public override void Write(object owner, T value) => set(ref Unsafe.Unbox<TOwner>(owner), value);
}

internal sealed class FieldMember<T>(FieldInfo field, string name, bool renamed) : SettingMember<T>(name, renamed)
{
    /// <summary>
    /// Returns the field's address, so one delegate serves both reading and writing.
    /// </summary>
    delegate ref T Place(object owner);

    readonly Place place = Compile(field);

    public override T Read(object owner) => place(owner);
    public override void Write(object owner, T value) => place(owner) = value;

    static Place Compile(FieldInfo field)
    {
        var owner = typeof(FieldMember<T>).Module;
        // Skipping visibility checks lets the method reach fields that aren't public.
        var method = new DynamicMethod(field.Name, typeof(T).MakeByRefType(), [typeof(object)], owner, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        // Both instructions check the owner's type and leave something `Ldflda` accepts: an
        // address inside the box, or an object reference.
        code.Emit(field.DeclaringType!.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, field.DeclaringType);
        code.Emit(OpCodes.Ldflda, field);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<Place>();
    }
}
