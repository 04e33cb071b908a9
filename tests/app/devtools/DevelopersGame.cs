using System.Diagnostics;

namespace Tessaly.Tests;

/// <summary>Helpers for tests of the game with its developers' tools.</summary>
static class DevelopersGame
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>Starts the game and logs in, which leads to the title.</summary>
    public static RunningGame Start(params string[] config)
    {
        var game = new RunningGame(config: ["Variant=Dev", .. config]);
        game.StartUp();
        return game;
    }

    public static void Run(string commandLine) => Assert.True(GameSystem.CommandManager.Execute(commandLine), commandLine);

    public static bool HasLogged(string part) => GameSystem.Logger.FindOutput<StorageLogOutput>()!.Copy().Any(entry => entry.Message.Contains(part));

    /// <summary>Runs frames until other threads have done something, which takes real time and not a number of frames.</summary>
    public static void Await(this RunningGame game, Func<bool> condition, string what)
    {
        for (var clock = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(clock.Elapsed < patience, $"{what}\n{game.Problems}");
            game.Frames(1);
        }
    }

    /// <summary>Returns a random address of this machine. The link's port is fixed, and an earlier test may still occupy it.</summary>
    public static string DrawAddress() => $"127.{Random.Shared.Next(128, 256)}.{Random.Shared.Next(256)}.{Random.Shared.Next(1, 255)}";
}
