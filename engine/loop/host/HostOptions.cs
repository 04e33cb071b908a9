using System.Reflection;

namespace Engine;

/// <summary>How an engine is started.</summary>
public sealed class HostOptions
{
    public bool Headless { get; set; }

    /// <summary>With a window, but on a clock moved by hand: as fast as the machine allows.</summary>
    public bool Hurries { get; set; }

    /// <summary>Draws only the frames that somebody reads; with <see cref="Hurries"/>, pictures come at the speed of a headless run.</summary>
    public bool DrawsOnRequest { get; set; }

    /// <summary>Prints every line of the log; otherwise the terminal shows only warnings and errors.</summary>
    public bool Verbose { get; set; }

    /// <summary>Folder with the packed content; empty for none.</summary>
    public string AssetsFolder { get; set; } = "";

    /// <summary>More packed content, such as a tool's own; looked at last.</summary>
    public List<string> MoreAssetsFolders { get; } = [];

    /// <summary>Loose, unpacked content; looked at first.</summary>
    public List<string> ContentFolders { get; } = [];

    /// <summary>Where saves and preferences go; empty: a folder of the user's.</summary>
    public string PersistentFolder { get; set; } = "";
    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;
    public uint? Seed { get; set; }

    /// <summary>What the wall clock shows at the start, in UTC; null: the machine's time.</summary>
    public DateTime? StartTime { get; set; }

    /// <summary>The name of the time zone, as "Europe/Lisbon"; null: the machine's.</summary>
    public string? TimeZone { get; set; }

    /// <summary>What the machine speaks, as "de" or "zh_TW"; null: ask it. Tests and scripts go the same way everywhere.</summary>
    public string? Language { get; set; } = "en";

    /// <summary>Somebody listens: a machine without a sound output is worth a warning.</summary>
    public bool ExpectsSound { get; set; }

    /// <summary>Searched for component classes, besides the engine's own.</summary>
    public List<Assembly> Assemblies { get; } = [];
    public string[] CommandLine { get; set; } = [];

    /// <summary>Configuration values that win over every asset, as "--config KEY=VALUE" gives them.</summary>
    public Dictionary<string, string> Config { get; } = [];

    /// <summary>One date, zone and seed wherever none is chosen, so that a run goes the same way on any day and machine.</summary>
    public HostOptions MakeRepeatable()
    {
        Seed ??= 1;
        // A Wednesday, at noon. The zone is two hours ahead of UTC all year: whoever mixes up the two clocks is found out.
        StartTime ??= new DateTime(2026, 6, 10, 10, 0, 0, DateTimeKind.Utc);
        TimeZone ??= "Etc/GMT-2";
        return this;
    }

    /// <summary>Where saves and preferences will really lie.</summary>
    public string FindPersistentFolder() => Path.GetFullPath(PersistentFolder.Length > 0 ? PersistentFolder : OwnFolder);

    static string OwnFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tessaly");
}
