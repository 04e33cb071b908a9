namespace Quorin;

public static class ExecutionContextEx
{
    /// <summary>Stops the calling thread, for good, from passing its execution context on to threads and tasks that it starts.</summary>
    public static void SuppressFlow()
    {
        if (!ExecutionContext.IsFlowSuppressed())
            ExecutionContext.SuppressFlow();
    }
}
