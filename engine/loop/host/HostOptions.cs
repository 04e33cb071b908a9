using System.Reflection;

namespace Engine;

/// <summary>The settings with which an engine is started.</summary>
public sealed class HostOptions
{
    public bool Headless { get; set; }

    /// <summary>Whether a run with a window goes as fast as the machine allows, instead of following real time.</summary>
    public bool Hurries { get; set; }

    /// <summary>Whether only frames that somebody reads are drawn, which makes <see cref="Hurries"/> as fast as no window.</summary>
    public bool DrawsOnRequest { get; set; }

    /// <summary>Whether the terminal shows every line of the log, not only warnings and errors.</summary>
    public bool Verbose { get; set; }

    /// <summary>The folder with the packed content; empty for none.</summary>
    public string AssetsFolder { get; set; } = "";

    /// <summary>Folders with more packed content, such as a tool's own; they are searched last.</summary>
    public List<string> MoreAssetsFolders { get; } = [];

    /// <summary>Folders with unpacked content; they are searched first.</summary>
    public List<string> ContentFolders { get; } = [];

    /// <summary>The folder for saves and preferences; empty for the user's own.</summary>
    public string PersistentFolder { get; set; } = "";
    public int Width { get; set; } = 1280;
    public int Height { get; set; } = 720;

    /// <summary>
    /// How much of the screen the window takes, across or down. It then has only its shape from <see cref="Width"/> and
    /// <see cref="Height"/>; 0 for exactly that size.
    /// </summary>
    public float ShareOfScreen { get; set; }

    public uint? Seed { get; set; }

    /// <summary>What the clock shows at the start, in UTC; null for the machine's time.</summary>
    public DateTime? StartTime { get; set; }

    /// <summary>The name of the time zone, such as "Europe/Lisbon"; null for the machine's.</summary>
    public string? TimeZone { get; set; }

    /// <summary>The language, such as "de" or "zh_TW"; null for the machine's. Has a default so that tests are alike everywhere.</summary>
    public string? Language { get; set; } = "en";

    /// <summary>Whether somebody will listen, so that a missing sound output is worth a warning.</summary>
    public bool ExpectsSound { get; set; }

    /// <summary>The assemblies that are searched for component classes, besides the engine's own.</summary>
    public List<Assembly> Assemblies { get; } = [];
    public string[] CommandLine { get; set; } = [];

    /// <summary>Configuration values that win over all others, as "--config KEY=VALUE" gives them.</summary>
    public Dictionary<string, string> Config { get; } = [];

    /// <summary>Fixes date, time zone and seed where none is chosen, so that a run goes the same way on any day and machine.</summary>
    public HostOptions MakeRepeatable()
    {
        Seed ??= 1;
        // A Wednesday at noon. The zone is two hours ahead of UTC all year, so that code that mixes up local time and UTC is found out.
        StartTime ??= new DateTime(2026, 6, 10, 10, 0, 0, DateTimeKind.Utc);
        TimeZone ??= "Etc/GMT-2";
        return this;
    }

    /// <summary>The folder where saves and preferences will really lie.</summary>
    public string FindPersistentFolder() => Path.GetFullPath(PersistentFolder.Length > 0 ? PersistentFolder : OwnFolder);

    static string OwnFolder =>
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Tessaly");
}
