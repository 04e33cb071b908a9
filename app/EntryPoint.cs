using System.Globalization;
using System.Runtime;
using Varnok.Model;

namespace Tessaly;

/// <summary>What the player's program and the workbench have in common at their start and end.</summary>
static class EntryPoint
{
    /// <summary>The exit code of a program that ends because another game uses its saves.</summary>
    public const int SAVES_TAKEN = 3;

    /// <summary>The exit code after a mistake in the command line.</summary>
    public const int WRONG_USAGE = 2;

    /// <summary>Does the program's work and ends the process with the exit code that it returns.</summary>
    public static void Run(Func<int> work)
    {
        CultureInfo.DefaultThreadCurrentCulture = CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        int code;
        try
        {
            code = work();
        }
        catch (UsageException mistake)
        {
            Console.Error.WriteLine(mistake.Message);
            code = WRONG_USAGE;
        }
        // Returning from here would wait for any thread that is still running.
        Environment.Exit(code);
    }

    /// <summary>Lets the runtime note which code a start needs; next time, another core compiles that while the window opens.</summary>
    /// <param name="kindOfRun">A name for runs that need the same code; each has notes of its own.</param>
    public static void CompileAhead(string kindOfRun)
    {
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        ProfileOptimization.StartProfile(kindOfRun + ".profile");
    }

    /// <summary>Locks the saves for this program. Null, with a line in the terminal, when another game uses them.</summary>
    public static SaveLock? TakeSaves(HostOptions options)
    {
        var folder = options.FindPersistentFolder();
        var saves = SaveLock.TryTake(folder);
        if (saves == null) Console.Error.WriteLine($"Tessaly is running already with the saves in {folder}");
        return saves;
    }
}
