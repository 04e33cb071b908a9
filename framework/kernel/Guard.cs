namespace Quorin;

/// <summary>Runs steps that must not stop each other: an exception is logged, and the caller goes on with the next step.</summary>
static class Guard
{
    public static void Run(Action step) => Run(step, static step => step());

    /// <summary>Runs a step on a target. Allocates nothing if the step is a static lambda.</summary>
    public static void Run<T>(T target, Action<T> step)
    {
        try
        {
            step(target);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
        }
    }
}
