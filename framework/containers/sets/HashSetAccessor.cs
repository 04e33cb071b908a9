/*
 * Reaches a hash set passed as a plain object through a typed accessor, which is created by
 * reflection once its type is first seen and then cached by that type.
 */
using System.Collections.Concurrent;

namespace Quorin;

/// <summary>Clears and counts hash sets whose element type is known only at run time.</summary>
public static class HashSetAccessor
{
    static readonly ConcurrentDictionary<Type, IAccess> Accesses = new();

    interface IAccess
    {
        void Clear(object hashSet);
        int Count(object hashSet);
    }

    public static void Clear(object hashSet) => For(hashSet).Clear(hashSet);

    public static int Count(object hashSet) => For(hashSet).Count(hashSet);

    /// <summary>
    /// The run-time type must be HashSet itself; a class derived from it throws. Racing threads may
    /// create two accessors, but these hold no state, so either will do.
    /// </summary>
    static IAccess For(object hashSet) => Accesses.GetOrAdd(hashSet.GetType(), type =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(HashSet<>)
            ? (IAccess)Activator.CreateInstance(typeof(Access<>).MakeGenericType(type.GetGenericArguments()))!
            : throw new ArgumentException("Type should be HashSet"));

    sealed class Access<T> : IAccess
    {
        public void Clear(object hashSet) => ((HashSet<T>)hashSet).Clear();

        public int Count(object hashSet) => ((HashSet<T>)hashSet).Count;
    }
}
