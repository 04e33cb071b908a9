namespace Quorin;

/// <summary>Steps the chores of one thread, phase by phase.</summary>
public class ChoreScheduler
{
    List<Chore?> current = [];
    List<Chore?> next = [];

    public bool IsInitialized { get; private set; }

    public int Count => current.Count + next.Count;

    public void Initialize() => IsInitialized = true;

    public void Cleanup()
    {
        current.Clear();
        next.Clear();
        IsInitialized = false;
    }

    public void FixedUpdate() { }

    public void PreUpdate() { }

    public void Update()
    {
        for (var i = 0; i < current.Count; i++)
        {
            var chore = current[i];
            current[i] = null;
            if (chore != null) ExecuteChore(chore);
        }
        current.Clear();
    }

    public void EndFrame() => (current, next) = (next, current);

    public void OnDisplaying() { }

    /// <summary>All phases in a row, for loops without frames.</summary>
    public void Service()
    {
        PreUpdate();
        Update();
        EndFrame();
    }

    /// <summary>Runs one step now and files the chore by what it waits for.</summary>
    public void ExecuteChore(Chore chore)
    {
        if (chore.StepExecute() != Chore.YieldType.Done) next.Add(chore);
    }

    public bool CancelSchedule(Chore chore) => current.Remove(chore) || next.Remove(chore);
}
