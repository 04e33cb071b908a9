namespace Quorin;

/// <summary>For sequences that have to run to their end: a step that fails is logged, and the next one runs.</summary>
static class Guard
{
    public static void Run(Action step) => Run(step, static step => step());

    /// <summary>With a static step nothing is allocated.</summary>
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
