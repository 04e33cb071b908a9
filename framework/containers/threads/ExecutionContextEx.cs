namespace Quorin;

/// <summary>Keeps what belongs to the calling thread out of threads started by it.</summary>
public static class ExecutionContextEx
{
    /// <summary>From now on, for good.</summary>
    public static void SuppressFlow()
    {
        if (!ExecutionContext.IsFlowSuppressed())
            ExecutionContext.SuppressFlow();
    }
}
