namespace Workbench;

/// <summary>
/// What an account must contain, computed apart from game and server. When nobody saw how an operation ended, it has happened as a whole or
/// not at all: the ledger keeps every possible state, until the game shows which one it is.
/// </summary>
sealed class Ledger
{
    const int REMEMBERED_STEPS = 40;

    static readonly SoakOperation lateRefill = new("late refill") { Sets = { [SoakOperation.SPENT_LIVES] = 0, [SoakOperation.LATE_REFILL] = 0 } };

    readonly Queue<string> history = [];
    List<State> possible = [new(new(FirstBalances.Items.ToDictionary(item => $"{item.Type}", item => item.Count)) { [SoakOperation.STAGE] = 1 })];
    SoakOperation? inFlight;

    sealed record State(Dictionary<string, int> Entries)
    {
        public bool Affords(SoakOperation operation) => Entries[SoakOperation.COIN] >= operation.Price;
    }

    public void Begin(SoakOperation operation)
    {
        inFlight = operation;
        Remember($"{operation}");
    }

    /// <summary>Notes how the operation that was begun has ended, if there is one. Throws when it can't have ended so.</summary>
    public void End(SoakEvent end)
    {
        if (inFlight is not { } operation) return;
        inFlight = null;
        if (end != SoakEvent.Done) Remember($"  {end}");
        var paying = possible.FindAll(state => state.Affords(operation));
        Narrow($"'{operation}' can't have been {end}", end switch
        {
            SoakEvent.Done => paying.ConvertAll(Read),
            SoakEvent.Refused => possible.FindAll(state => !state.Affords(operation)),
            SoakEvent.Unanswered => [.. possible, .. paying.Select(Unread)],
            SoakEvent.Killed => [.. possible, .. paying.Select(Read), .. paying.Select(Unread)],
            _ => possible,
        });
        // The next login may come now or after the next operation.
        var waiting = possible.FindAll(state => state.Entries.GetValueOrDefault(SoakOperation.LATE_REFILL) > 0);
        possible.AddRange(waiting.ConvertAll(state => Apply(state, lateRefill)));

        State Read(State state) => Apply(state, operation);
        State Unread(State state) => Apply(Apply(state, operation), new("unread") { Adds = operation.LeavesUnread });
    }

    /// <summary>Compares an account with the possible states, and keeps those that match. Throws when none does.</summary>
    public void Check(string witness, Dictionary<string, int> account)
    {
        Narrow(
            $"{witness} has {Write(account)}",
            possible.FindAll(state => account.All(entry => state.Entries.GetValueOrDefault(entry.Key) == entry.Value)));
        foreach (var state in possible) state.Entries.Remove(SoakOperation.LATE_REFILL);
    }

    /// <summary>Notes that the client's saves were deleted, and with them everything that only the client kept.</summary>
    public void LoseSaves()
    {
        Remember("the saves are deleted");
        foreach (var state in possible)
            foreach (var name in SoakOperation.KeptHere) state.Entries.Remove(name);
    }

    public void Remember(string step)
    {
        history.Enqueue(step);
        if (history.Count > REMEMBERED_STEPS) history.Dequeue();
    }

    static State Apply(State state, SoakOperation operation)
    {
        var entries = new Dictionary<string, int>(state.Entries);
        entries[SoakOperation.COIN] -= operation.Price;
        foreach (var (name, amount) in operation.Adds) entries[name] = Math.Max(0, entries.GetValueOrDefault(name) + amount);
        foreach (var (name, value) in operation.Sets) entries[name] = value;
        return new(entries);
    }

    static string Write(Dictionary<string, int> entries) =>
        string.Join(' ', entries.Where(entry => entry.Value != 0).OrderBy(entry => entry.Key).Select(entry => $"{entry.Key}={entry.Value}"));

    void Narrow(string complaint, List<State> left)
    {
        if (left.Count == 0)
            throw new InvalidDataException($"{complaint}\nbut the ledger has {string.Join("\nor ", possible.Select(state => Write(state.Entries)))}"
                + $"\nafter\n  {string.Join("\n  ", history)}");
        possible = [.. left.DistinctBy(state => Write(state.Entries))];
    }
}
