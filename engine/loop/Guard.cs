namespace Engine;

/// <summary>Runs a call that may fail: an exception becomes a line on the console, and the rest of the frame goes on.</summary>
internal static class Guard
{
    public static void Call<T>(T target, Action<T> call)
    {
        try
        {
            call(target);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
        }
    }

    public static void Call<T, TArgument>(T target, TArgument argument, Action<T, TArgument> call)
    {
        try
        {
            call(target, argument);
        }
        catch (Exception e)
        {
            EngineConsole.Exception(e);
        }
    }
}
