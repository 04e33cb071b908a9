using System.Collections;

namespace Quorin;

/// <summary>The chores that an owner keeps to cancel them together.</summary>
public static class ChoreExtMethod
{
    public static Chore ExecuteAndAdd(this List<Chore> chores, Func<IEnumerator> factory) => Added(chores, Chore.Execute(factory));

    public static Chore ExecuteAndAdd<T>(this List<Chore> chores, Func<T, IEnumerator> function, T argument) =>
        Added(chores, Chore.Execute(function, argument));

    public static void SafeCancel(this Chore? chore) => chore?.Cancel();

    /// <summary>For code that the chore itself may run: its own step goes on.</summary>
    public static void CancelIfNotOnStack(this Chore? chore)
    {
        if (chore is { IsOnStack: false }) chore.Cancel();
    }

    /// <summary>Cancels every chore in order; the list stays as it is.</summary>
    public static void CancelAll(this List<Chore> chores)
    {
        for (var i = 0; i < chores.Count;)
        {
            var chore = chores[i];
            chore.Cancel();
            // Some take themselves out of the list when they end.
            if (i < chores.Count && chores[i] == chore) i++;
        }
    }

    public static void CancelAndClearAll(this List<Chore> chores)
    {
        chores.CancelAll();
        chores.Clear();
    }

    static Chore Added(List<Chore> chores, Chore chore)
    {
        chores.Add(chore);
        return chore;
    }
}
