using System.Collections;

namespace Quorin;

public static class PeriodicChore
{
    /// <summary>Runs the action again and again until the chore is cancelled, each time so many seconds after the last call returned.</summary>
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
