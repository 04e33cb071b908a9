namespace Quorin;

public static class ChoreExtMethod
{
    public static void SafeCancel(this Chore? chore) => chore?.Cancel();

    /// <summary>Cancels every chore in order; the list stays as it is.</summary>
    public static void CancelAll(this List<Chore> chores)
    {
        for (var i = 0; i < chores.Count; i++) chores[i].Cancel();
    }
}
