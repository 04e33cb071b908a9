namespace Varnok;

/// <summary>The groups of the game's modules. Of Loading, Title, Town and Stage, only one exists at a time.</summary>
public static class VarnokModuleGroup
{
    public const string GAME_MODE_GROUP = "Varnok.GameModeGroup";

    /// <summary>General services of the framework, which exist as long as the program.</summary>
    public static ModuleGroup KorbaService { get; private set; }

    /// <summary>Services that every screen needs, such as saves, server, sound and dialogs; they exist as long as the program.</summary>
    public static ModuleGroup Service { get; private set; }

    /// <summary>Modules that exist once loading has ended.</summary>
    public static ModuleGroup Loaded { get; private set; }

    /// <summary>Modules that exist from the first entry into town or stage until the player returns to the title.</summary>
    public static ModuleGroup GamePlay { get; private set; }

    public static ModuleGroup Loading { get; private set; }
    public static ModuleGroup Title { get; private set; }
    public static ModuleGroup Town { get; private set; }
    public static ModuleGroup Stage { get; private set; }

    public static void Initialize()
    {
        const string korbaService = "Korba.Service";
        if (ModuleGroup.IsDefined(korbaService)) return;
        KorbaService = ModuleGroup.Define(korbaService).TopOf(BuiltinModuleGroup.SYSTEM);
        Service = ModuleGroup.Define("Varnok.Service").TopOf(KorbaService);
        Loaded = ModuleGroup.Define("Varnok.Loaded").TopOf(Service);
        GamePlay = ModuleGroup.Define("Varnok.GamePlay").TopOf(Loaded);
        Loading = ModuleGroup.Define("Loading").TopOf(Service).HasExclusiveTag(GAME_MODE_GROUP);
        Title = ModuleGroup.Define("Title").TopOf(Loaded).HasExclusiveTag(GAME_MODE_GROUP);
        Town = ModuleGroup.Define("Town").TopOf(GamePlay).HasExclusiveTag(GAME_MODE_GROUP);
        Stage = ModuleGroup.Define("Stage").TopOf(GamePlay).HasExclusiveTag(GAME_MODE_GROUP);
    }
}
