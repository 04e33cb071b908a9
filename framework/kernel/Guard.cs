namespace Quorin;

/// <summary>For sequences that have to run to their end: a step that fails is logged, and the next one runs.</summary>
static class Guard
{
    public static void Run(Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
        }
    }
}
