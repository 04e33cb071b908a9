using System.Linq.Expressions;

namespace Quorin;

/// <summary>A checked cast for generic code, without boxing: a number that does not fit throws.</summary>
public static class ValueCastTo<TTo>
{
    public static TTo From<TFrom>(TFrom value) => Cache<TFrom>.Caster(value);

    static class Cache<TFrom>
    {
        public static readonly Func<TFrom, TTo> Caster = Compile(Expression.Parameter(typeof(TFrom), "from"));

        static Func<TFrom, TTo> Compile(ParameterExpression from) =>
            Expression.Lambda<Func<TFrom, TTo>>(Expression.ConvertChecked(from, typeof(TTo)), from).Compile();
    }
}
