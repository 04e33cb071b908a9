using System.Linq.Expressions;
using System.Reflection;

namespace Quorin;

/// <summary>
/// Reads and writes a field or property that is named by a lambda, such as <c>() => door.Lock.Opened</c>. The object that has the member is
/// found only once: if the door gets another lock later, this still means the first one.
/// </summary>
public class MemberDesignator
{
    protected MemberDesignator(LambdaExpression lambda)
    {
        IsConcreteDelegate = lambda.Body.NodeType == ExpressionType.Convert;
        var access = lambda.Body switch
        {
            MemberExpression member => member,
            // The compiler turns "() => door.Opened.Invoke" into a new delegate whose target is the member.
            UnaryExpression { Operand: MethodCallExpression { Arguments: [_, MemberExpression member, ..] } } when IsConcreteDelegate => member,
            _ => throw new ArgumentException(IsConcreteDelegate ? "Invalid Expression" : "Invalid Expression: " + lambda.Body.NodeType),
        };
        MemberInfo = access.Member;
        MemberType = access.Type;
        Target = access.Expression == null ? null : Evaluate(access.Expression);
    }

    public MemberInfo MemberInfo { get; }
    public Type MemberType { get; }

    /// <summary>The object that has the member; null for a static member.</summary>
    public object? Target { get; }

    /// <summary>True when the member is a delegate of another type than the one asked for, so that each access converts it.</summary>
    public bool IsConcreteDelegate { get; }

    public static MemberDesignator<T> Create<T>(Expression<Func<T>> access) => new(access);

    static object? Evaluate(Expression? step) => step switch
    {
        MemberExpression access => access.Member.GetValue(Evaluate(access.Expression)),
        ConstantExpression constant => constant.Value,
        _ => throw new ArgumentException("Evaluation failed."),
    };
}

/// <inheritdoc/>
public class MemberDesignator<T>(Expression<Func<T>> access) : MemberDesignator(access)
{
    public static implicit operator T?(MemberDesignator<T> member) => member.Get();

    public T? Get() => (T?)As(typeof(T), MemberInfo.GetValue(Target));

    public void Set(T? value) => MemberInfo.SetValue(Target, As(MemberType, value));

    object? As(Type type, object? value) => IsConcreteDelegate ? DelegateEx.Convert(type, value) : value;
}
