using static Quorin.ArgCastedActionCreator;
using static Quorin.ArgCaster;

namespace Quorin;

public interface IArgCastedFunc<TRet> : IArgCastedActionBase { TRet Invoke(object? argToCast); }
public interface IFrontArgCastedFunc<TArg1, TRet> : IArgCastedActionBase { TRet Invoke(object? argToCast, TArg1 a); }
public interface IFrontArgCastedFunc<TArg1, TArg2, TRet> : IArgCastedActionBase { TRet Invoke(object? argToCast, TArg1 a, TArg2 b); }
public interface IRearArgCastedFunc<TArg1, TRet> : IArgCastedActionBase { TRet Invoke(TArg1 a, object? argToCast); }
public interface IRearArgCastedFunc<TArg1, TArg2, TRet> : IArgCastedActionBase { TRet Invoke(TArg1 a, TArg2 b, object? argToCast); }

/// <summary>Does the same as <see cref="ArgCastedActionCreator"/> for delegates with a result.</summary>
public static class ArgCastedFuncCreator
{
    public static IArgCastedFunc<TRet> Create<TRet>(Type argType) => New<IArgCastedFunc<TRet>>(typeof(ArgCastedFunc<,>), argType, typeof(TRet));

    public static IFrontArgCastedFunc<TArg1, TRet> CreateFrontCasted<TArg1, TRet>(Type argType) =>
        New<IFrontArgCastedFunc<TArg1, TRet>>(typeof(FrontArgCastedFunc<,,>), argType, typeof(TArg1), typeof(TRet));

    public static IFrontArgCastedFunc<TArg1, TArg2, TRet> CreateFrontCasted<TArg1, TArg2, TRet>(Type argType) =>
        New<IFrontArgCastedFunc<TArg1, TArg2, TRet>>(typeof(FrontArgCastedFunc<,,,>), argType, typeof(TArg1), typeof(TArg2), typeof(TRet));

    public static IRearArgCastedFunc<TArg1, TRet> CreateRearCasted<TArg1, TRet>(Type argType) =>
        New<IRearArgCastedFunc<TArg1, TRet>>(typeof(RearArgCastedFunc<,,>), typeof(TArg1), typeof(TRet), argType);

    public static IRearArgCastedFunc<TArg1, TArg2, TRet> CreateRearCasted<TArg1, TArg2, TRet>(Type argType) =>
        New<IRearArgCastedFunc<TArg1, TArg2, TRet>>(typeof(RearArgCastedFunc<,,,>), typeof(TArg1), typeof(TArg2), typeof(TRet), argType);
}

public sealed class ArgCastedFunc<T, TRet> : ArgCastedActionBase<Func<T, TRet>>, IArgCastedFunc<TRet>
{
    public TRet Invoke(object? argToCast) => Call(Cast<T>(argToCast));
}

public sealed class FrontArgCastedFunc<T, TArg1, TRet> : ArgCastedActionBase<Func<T, TArg1, TRet>>, IFrontArgCastedFunc<TArg1, TRet>
{
    public TRet Invoke(object? argToCast, TArg1 a) => Call(Cast<T>(argToCast), a);
}

public sealed class FrontArgCastedFunc<T, TArg1, TArg2, TRet> : ArgCastedActionBase<Func<T, TArg1, TArg2, TRet>>, IFrontArgCastedFunc<TArg1, TArg2, TRet>
{
    public TRet Invoke(object? argToCast, TArg1 a, TArg2 b) => Call(Cast<T>(argToCast), a, b);
}

public sealed class RearArgCastedFunc<TArg1, TRet, T> : ArgCastedActionBase<Func<TArg1, T, TRet>>, IRearArgCastedFunc<TArg1, TRet>
{
    public TRet Invoke(TArg1 a, object? argToCast) => Call(a, Cast<T>(argToCast));
}

public sealed class RearArgCastedFunc<TArg1, TArg2, TRet, T> : ArgCastedActionBase<Func<TArg1, TArg2, T, TRet>>, IRearArgCastedFunc<TArg1, TArg2, TRet>
{
    public TRet Invoke(TArg1 a, TArg2 b, object? argToCast) => Call(a, b, Cast<T>(argToCast));
}
