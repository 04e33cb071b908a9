using System.Reflection;

namespace Quorin;

/// <summary>Treats fields, properties and methods in the same way.</summary>
public static class MemberInfoExtMethod
{
    public static bool IsStatic(this MemberInfo member) => member switch
    {
        FieldInfo field => field.IsStatic,
        PropertyInfo property => property.IsStatic(),
        MethodInfo method => method.IsStatic,
        _ => throw new ArgumentException("MemberInfoExtMethod.IsStatic(): Unknown type: " + member.DumpString()),
    };

    public static bool IsDeclaredOn(this MemberInfo member, Type type) => member.DeclaringType == type;

    public static bool HasAttribute<T>(this MemberInfo member, bool inherit) where T : Attribute => member.HasAttribute(typeof(T), inherit);
    public static bool HasAttribute(this MemberInfo member, Type attributeType, bool inherit) => member.IsDefined(attributeType, inherit);

    public static T? GetAttribute<T>(this MemberInfo member, bool inherit) where T : Attribute =>
        (T?)member.GetCustomAttributes(typeof(T), inherit).FirstOrDefault();

    /// <summary>Reads a field or property. The target is null for a static member.</summary>
    public static object? GetValue(this MemberInfo member, object? target) => member switch
    {
        FieldInfo field => field.GetValue(target),
        PropertyInfo property => property.GetValue(target),
        _ => throw new ArgumentException($"MemberInfoExtMethod.GetValue(): Can't get the value: {target?.GetType().Name}.{member.Name}"),
    };

    public static void SetValue(this MemberInfo member, object? target, object? value)
    {
        if (member is FieldInfo field) field.SetValue(target, value);
        else if (member is PropertyInfo property) property.SetValue(target, value);
        else throw new ArgumentException("MemberInfoExtMethod.SetValue(): Can't set the value: " + member.DumpString());
    }

    public static Type? GetFieldOrPropertyType(this MemberInfo member) => (member as FieldInfo)?.FieldType ?? (member as PropertyInfo)?.PropertyType;

    /// <summary>Describes the member like its declaration in the source.</summary>
    public static string DumpString(this MemberInfo member) => member switch
    {
        FieldInfo field => field.DumpString(),
        PropertyInfo property => property.DumpString(),
        MethodInfo method => method.DumpString(),
        _ => "DumpString(): Unknown Type: " + member.GetType().Name,
    };
}

public static class FieldInfoExtMethod
{
    public static string DumpString(this FieldInfo field) =>
        $"{(field.IsStatic ? "static " : "")}{field.FieldType.GetCodableName()} {field.DeclaringType!.GetCodableName()}.{field.Name}";
}

public static class PropertyInfoExtMethod
{
    public static bool IsStatic(this PropertyInfo property) => Accessor(property).IsStatic;
    public static bool IsVirtual(this PropertyInfo property) => Accessor(property).IsVirtual;

    public static string DumpString(this PropertyInfo property) =>
        $"{(property.IsStatic() ? "static " : "")}{property.PropertyType.GetCodableName()} {property.DeclaringType!.GetCodableName()}.{property.Name}"
        + $" {{{(property.CanRead ? "get; " : "")}{(property.CanWrite ? "set; " : "")}}}";

    static MethodInfo Accessor(PropertyInfo property) => property.GetGetMethod(true) ?? property.GetSetMethod(true)!;
}

public static class MethodInfoExtMethod
{
    public static string DumpString(this MethodInfo method) =>
        $"{(method.IsStatic ? "static " : "")}{method.ReturnType.GetCodableName()} {method.DeclaringType!.GetCodableName()}.{method.Name}"
        + $"({string.Join(", ", method.GetParameterTypes().Select(type => type.GetCodableName()))})";

    public static Type[] GetParameterTypes(this MethodInfo method) => Array.ConvertAll(method.GetParameters(), parameter => parameter.ParameterType);

    /// <summary>Calls the method. If it throws, the caller gets the original exception.</summary>
    internal static object? Call(this MethodInfo method, object? target, object?[] args) => method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, args, null);
}
