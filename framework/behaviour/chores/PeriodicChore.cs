using System.Collections;

namespace Quorin;

public static class PeriodicChore
{
    /// <summary>Runs the action every so many seconds, counted from the end of the last call, until the chore is cancelled.</summary>
    public static Chore Execute(float period, Action action) => Chore.Execute(Repeat, period, action);

    static IEnumerator Repeat(float period, Action action)
    {
        while (true)
        {
            yield return WaitFor.Seconds(period);
            action();
        }
    }
}
