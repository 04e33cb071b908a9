using System.Reflection;

namespace Tessaly;

/// <summary>Joins the game to its services.</summary>
static class Game
{
    public static IEnumerable<Assembly> Assemblies =>
        [typeof(Quorin.FrameworkAssembly).Assembly, typeof(Varnok.GameAssembly).Assembly, typeof(Game).Assembly];

    /// <summary>Without a player, and unless --data leads there, the player's saves are left alone.</summary>
    public static HostOptions Options(Arguments arguments, bool hasPlayer)
    {
        var options = arguments.ToHostOptions();
        if (options.PersistentFolder.Length == 0 && !hasPlayer) options.PersistentFolder = ScratchFolder.Create();
        options.UsesMachineLanguage = hasPlayer;
        options.ExpectsSound = hasPlayer;
        options.Assemblies.AddRange(Assemblies);
        Application.GameAssembly = typeof(Varnok.GameAssembly).Assembly;
        Varnok.Lusk.Platform = new Services.GuestPlatform();
        return options;
    }
}
