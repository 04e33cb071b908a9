using static Quorin.ArgCaster;

namespace Quorin;

/// <summary>
/// Wraps a delegate that has one parameter whose type is known only at run time. That is its only parameter, its first ("front") or its
/// last ("rear"). An argument of another type is replaced by the default value.
/// </summary>
public interface IArgCastedActionBase
{
    Type DelegateType { get; }
    bool IsSetuped { get; }

    /// <param name="method">The delegate to call. It must have the type <see cref="DelegateType"/>.</param>
    void Setup(object? method);
}

public interface IArgCastedAction : IArgCastedActionBase { void Invoke(object? argToCast); }
public interface IFrontArgCastedAction<TArg1> : IArgCastedActionBase { void Invoke(object? argToCast, TArg1 a); }
public interface IFrontArgCastedAction<TArg1, TArg2> : IArgCastedActionBase { void Invoke(object? argToCast, TArg1 a, TArg2 b); }
public interface IRearArgCastedAction<TArg1> : IArgCastedActionBase { void Invoke(TArg1 a, object? argToCast); }
public interface IRearArgCastedAction<TArg1, TArg2> : IArgCastedActionBase { void Invoke(TArg1 a, TArg2 b, object? argToCast); }

/// <summary>Creates wrappers for a type of argument. Call <c>Setup</c> on them before they are used.</summary>
public static class ArgCastedActionCreator
{
    public static IArgCastedAction Create(Type argType) => New<IArgCastedAction>(typeof(ArgCastedAction<>), argType);

    public static IFrontArgCastedAction<TArg1> CreateFrontCasted<TArg1>(Type argType) =>
        New<IFrontArgCastedAction<TArg1>>(typeof(FrontArgCastedAction<,>), argType, typeof(TArg1));

    public static IFrontArgCastedAction<TArg1, TArg2> CreateFrontCasted<TArg1, TArg2>(Type argType) =>
        New<IFrontArgCastedAction<TArg1, TArg2>>(typeof(FrontArgCastedAction<,,>), argType, typeof(TArg1), typeof(TArg2));

    public static IRearArgCastedAction<TArg1> CreateRearCasted<TArg1>(Type argType) =>
        New<IRearArgCastedAction<TArg1>>(typeof(RearArgCastedAction<,>), typeof(TArg1), argType);

    public static IRearArgCastedAction<TArg1, TArg2> CreateRearCasted<TArg1, TArg2>(Type argType) =>
        New<IRearArgCastedAction<TArg1, TArg2>>(typeof(RearArgCastedAction<,,>), typeof(TArg1), typeof(TArg2), argType);

    internal static T New<T>(Type definition, params Type[] types) => (T)Activator.CreateInstance(definition.MakeGenericType(types))!;
}

/// <summary>Base of the wrappers, for delegates with and without a result.</summary>
public abstract class ArgCastedActionBase<T> : IArgCastedActionBase where T : Delegate
{
    public Type DelegateType => typeof(T);
    public bool IsSetuped => Call != null;

    protected T Call { get; private set; } = null!;

    public void Setup(object? method) => Call = (T)method!;
}

public sealed class ArgCastedAction<T> : ArgCastedActionBase<Action<T>>, IArgCastedAction
{
    public void Invoke(object? argToCast) => Call(Cast<T>(argToCast));
}

public sealed class FrontArgCastedAction<T, TArg1> : ArgCastedActionBase<Action<T, TArg1>>, IFrontArgCastedAction<TArg1>
{
    public void Invoke(object? argToCast, TArg1 a) => Call(Cast<T>(argToCast), a);
}

public sealed class FrontArgCastedAction<T, TArg1, TArg2> : ArgCastedActionBase<Action<T, TArg1, TArg2>>, IFrontArgCastedAction<TArg1, TArg2>
{
    public void Invoke(object? argToCast, TArg1 a, TArg2 b) => Call(Cast<T>(argToCast), a, b);
}

public sealed class RearArgCastedAction<TArg1, T> : ArgCastedActionBase<Action<TArg1, T>>, IRearArgCastedAction<TArg1>
{
    public void Invoke(TArg1 a, object? argToCast) => Call(a, Cast<T>(argToCast));
}

public sealed class RearArgCastedAction<TArg1, TArg2, T> : ArgCastedActionBase<Action<TArg1, TArg2, T>>, IRearArgCastedAction<TArg1, TArg2>
{
    public void Invoke(TArg1 a, TArg2 b, object? argToCast) => Call(a, b, Cast<T>(argToCast));
}
