namespace Tessaly;

/// <summary>The program that players start; developers start the workbench.</summary>
static class Program
{
    /// <summary>How much of the screen the windows take. Title bar and desktop need some of it.</summary>
    const float GAME_SHARE = 0.8f, NOTICE_SHARE = 0.6f;

    static void Main(string[] arguments)
    {
        EntryPoint.CompileAhead("game");
        EntryPoint.Run(() => Run(arguments));
    }

    static int Run(string[] words)
    {
        if (words.Contains("--help"))
        {
            Console.WriteLine(Arguments.Help());
            return 0;
        }
        var arguments = new Arguments(words);
        var hasPlayer = !arguments.Has("--headless") && !Varnok.ScouterCommandLine.AsksForRun(words);
        var options = Game.Options(arguments, hasPlayer);
        options.ShareOfScreen = arguments.Has("--size") ? 0 : GAME_SHARE;
        using var saves = EntryPoint.TakeSaves(options);
        if (saves == null)
        {
            if (hasPlayer) Tell("desc_alreadyOpen", options);
            return EntryPoint.SAVES_TAKEN;
        }

        var code = RunScene("Main", options);
        if (code is 0 or Resources.IncompleteExit || !hasPlayer) return code;
        Tell(code == Varnok.Model.LocalJsonStorage.NEWER_SAVE_EXIT ? "desc_newerSave" : "desc_bundleLoadFail", options);
        return code;
    }

    static int RunScene(string scene, HostOptions options)
    {
        using var host = new EngineHost(options);
        host.LoadFirstScene(scene);
        return host.Run();
    }

    /// <summary>Tells the player something in a small window, without touching the player's folder.</summary>
    static void Tell(string textId, HostOptions options)
    {
        options.ShareOfScreen = NOTICE_SHARE;
        options.PersistentFolder = ScratchFolder.Create();
        Varnok.NoticeBootstrap.TextId = textId;
        RunScene("Notice", options);
    }
}
