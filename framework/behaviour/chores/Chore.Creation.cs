/*
 * Builds chores from routines or from functions that make them. The Create methods return a chore
 * that is ready but not started; the Execute methods also start it through Started. Either way the
 * chore holds its first routine from the beginning, which Begin relies on when it takes the
 * default name from it.
 */
using System.Collections;

namespace Quorin;

public partial class Chore
{
    /// <summary>Creates a chore that can run only once, because its routine cannot start over.</summary>
    public Chore(IEnumerator routine) => routines.Add(routine);

    /// <summary>Creates a chore that can run again: the factory makes a new routine for each run.</summary>
    public Chore(Func<IEnumerator> factory) => SetFactory(factory);

    /// <summary>
    /// For ChoreBase, whose routine is an instance method and can't be passed to a base
    /// constructor. The list of routines stays empty until the derived class calls SetFactory,
    /// which must happen before the chore starts.
    /// </summary>
    private protected Chore() { }

    public static Chore Create(IEnumerator routine) => new(routine);
    public static Chore Create(Func<IEnumerator> factory) => new(factory);
    /// <summary>
    /// The argument is captured once and passed again for each run, so a later run sees changes
    /// made to a mutable argument.
    /// </summary>
    public static Chore Create<T>(Func<T, IEnumerator> function, T argument) => new(() => function(argument));
    public static Chore Create<T1, T2>(Func<T1, T2, IEnumerator> function, T1 first, T2 second) => new(() => function(first, second));

    public static Chore Create<T1, T2, T3>(Func<T1, T2, T3, IEnumerator> function, T1 first, T2 second, T3 third) =>
        new(() => function(first, second, third));

    public static Chore Create<T1, T2, T3, T4>(Func<T1, T2, T3, T4, IEnumerator> function, T1 first, T2 second, T3 third, T4 fourth) =>
        new(() => function(first, second, third, fourth));

    /// <summary>Creates a chore from a routine with a result, which is ignored.</summary>
    public static Chore Create<T>(IEnumerator<ChoreReturn<T>> routine) => new(ChoreReturn.Call(routine));

    public static Chore Execute(IEnumerator routine) => Started(Create(routine));
    public static Chore Execute(Func<IEnumerator> factory) => Started(Create(factory));
    public static Chore Execute<T>(Func<T, IEnumerator> function, T argument) => Started(Create(function, argument));
    public static Chore Execute<T1, T2>(Func<T1, T2, IEnumerator> function, T1 first, T2 second) => Started(Create(function, first, second));

    public static Chore Execute<T1, T2, T3>(Func<T1, T2, T3, IEnumerator> function, T1 first, T2 second, T3 third) =>
        Started(Create(function, first, second, third));

    public static Chore Execute<T1, T2, T3, T4>(Func<T1, T2, T3, T4, IEnumerator> function, T1 first, T2 second, T3 third, T4 fourth) =>
        Started(Create(function, first, second, third, fourth));

    public static Chore Execute<T>(IEnumerator<ChoreReturn<T>> routine) => Started(Create(routine));

    /// <summary>
    /// Calls the factory at once, so the first run's routine already exists; Reset calls it again
    /// for later runs. Two runs thus make two calls, one here and one in Reset.
    /// </summary>
    private protected void SetFactory(Func<IEnumerator> factory)
    {
        factoryFunc = factory;
        routines.Add(factory());
    }

    /// <summary>
    /// The first step runs inside Execute, so a short chore may have ended by the time it is
    /// returned. To catch that with OnFinished, use Create, add the listener, then call Execute.
    /// </summary>
    static Chore Started(Chore chore)
    {
        chore.Execute();
        return chore;
    }
}
