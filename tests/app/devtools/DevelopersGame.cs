using System.Diagnostics;

namespace Tessaly.Tests;

/// <summary>What tests of the developer's game ask of a <see cref="RunningGame"/>.</summary>
static class DevelopersGame
{
    static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    /// <summary>At the title, logged in.</summary>
    public static RunningGame Start(params string[] config)
    {
        var game = new RunningGame(config: ["Variant=Dev", .. config]);
        game.StartUp();
        return game;
    }

    public static void Run(string commandLine) => Assert.True(GameSystem.CommandManager.Execute(commandLine), commandLine);

    public static bool HasLogged(string part) => GameSystem.Logger.FindOutput<StorageLogOutput>()!.Copy().Any(entry => entry.Message.Contains(part));

    /// <summary>For what other threads do: they need real time, not frames.</summary>
    public static void Await(this RunningGame game, Func<bool> condition, string what)
    {
        for (var clock = Stopwatch.StartNew(); !condition(); Thread.Sleep(1))
        {
            Assert.True(clock.Elapsed < patience, $"{what}\n{game.Problems}");
            game.Frames(1);
        }
    }

    /// <summary>An address of this machine for one test alone: the link's port is fixed, and an earlier test's may not be free yet.</summary>
    public static string DrawAddress() => $"127.{Random.Shared.Next(128, 256)}.{Random.Shared.Next(256)}.{Random.Shared.Next(1, 255)}";
}
