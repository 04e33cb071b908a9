/*
 * Shortens attribute queries on members; GetAttribute returns the first match or null, while
 * HasAttribute tests without creating the attribute.
 */
using System.Reflection;

namespace Quorin;

public static class MemberInfoExtMethod
{
    public static T? GetAttribute<T>(this MemberInfo member, bool inherit) where T : Attribute =>
        (T?)member.GetCustomAttributes(typeof(T), inherit).FirstOrDefault();

    public static bool HasAttribute<T>(this MemberInfo member, bool inherit) where T : Attribute => member.IsDefined(typeof(T), inherit);
}
