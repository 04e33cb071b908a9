using System.Collections;

namespace Quorin;

/// <summary>Starts and cancels chores that an owner keeps in a list.</summary>
public static class ChoreExtMethod
{
    public static Chore ExecuteAndAdd(this List<Chore> chores, Func<IEnumerator> factory) => Added(chores, Chore.Execute(factory));

    public static Chore ExecuteAndAdd<T>(this List<Chore> chores, Func<T, IEnumerator> function, T argument) =>
        Added(chores, Chore.Execute(function, argument));

    public static void SafeCancel(this Chore? chore) => chore?.Cancel();

    /// <summary>Cancels the chore, unless the call comes from the chore's own step, which then goes on.</summary>
    public static void CancelIfNotOnStack(this Chore? chore)
    {
        if (chore is { IsOnStack: false }) chore.Cancel();
    }

    /// <summary>Cancels all chores in order; they stay in the list.</summary>
    public static void CancelAll(this List<Chore> chores)
    {
        for (var i = 0; i < chores.Count;)
        {
            var chore = chores[i];
            chore.Cancel();
            // A chore may have removed itself from the list when it ended.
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
