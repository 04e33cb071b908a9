/*
 * Formats a method for reading, with runtime type names instead of C# keywords: Clock.Time gives
 * "static Single Clock.Time(ClockType)".
 */
using System.Reflection;

namespace Quorin;

public static class MethodInfoExtMethod
{
    /// <summary>The method as one would write its declaration.</summary>
    public static string DumpString(this MethodInfo method) =>
        (method.IsStatic ? "static " : "") + method.ReturnType.GetCodableName() + " " + method.DeclaringType!.GetCodableName() + "." + method.Name
        + "(" + string.Join(", ", method.GetParameters().Select(parameter => parameter.ParameterType.GetCodableName())) + ")";
}
