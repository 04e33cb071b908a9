using System.Globalization;
using System.Runtime;
using Varnok.Model;

namespace Tessaly;

/// <summary>What the player's program and the workbench do around their own work.</summary>
static class EntryPoint
{
    /// <summary>The exit code of a program that finds its saves taken.</summary>
    public const int SAVES_TAKEN = 3;

    const int WRONG_USAGE = 2;

    /// <summary>Ends the process with the code that the work gives.</summary>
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
        // Returning would wait for any thread that somebody forgot.
        Environment.Exit(code);
    }

    /// <summary>The runtime notes which code a start needs, and next time compiles it on another core while the window opens.</summary>
    /// <param name="kindOfRun">Each has notes of its own.</param>
    public static void CompileAhead(string kindOfRun)
    {
        ProfileOptimization.SetProfileRoot(AppContext.BaseDirectory);
        ProfileOptimization.StartProfile(kindOfRun + ".profile");
    }

    /// <summary>None while another game has the saves, which the terminal is told.</summary>
    public static SaveLock? TakeSaves(HostOptions options)
    {
        var folder = options.FindPersistentFolder();
        var saves = SaveLock.TryTake(folder);
        if (saves == null) Console.Error.WriteLine($"Tessaly is running already with the saves in {folder}");
        return saves;
    }
}
