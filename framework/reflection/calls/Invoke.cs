using System.Reflection;

namespace Quorin;

/// <summary>Calls a method of an object by its name, whether public or not. If it is missing or does not fit, logs an error.</summary>
public static class Invoke
{
    public static T? GetMethod<T>(object target, string name) where T : Delegate
    {
        var method = target.GetType().GetMethod(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic);
        if (method != null && Delegate.CreateDelegate(typeof(T), target, method, throwOnBindFailure: false) is T bound) return bound;
        LogSystem.Error($"Invoke.GetMethod(): {(method == null ? "No such method" : "Signature Invalid")}: {target.GetType().Name}.{name}()");
        return null;
    }

    public static void CallAction(object target, string name) => GetMethod<Action>(target, name).Fire();
    public static void CallAction<T1>(object target, string name, T1 arg1) => GetMethod<Action<T1>>(target, name).Fire(arg1);
    public static void CallAction<T1, T2>(object target, string name, T1 arg1, T2 arg2) => GetMethod<Action<T1, T2>>(target, name).Fire(arg1, arg2);
}
