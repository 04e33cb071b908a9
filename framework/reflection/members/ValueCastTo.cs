using System.Linq.Expressions;

namespace Quorin;

/// <summary>Converts numbers in generic code without boxing. Throws when the number does not fit the new type.</summary>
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
