/*
 * Carries the options of a run into the engine's static classes, and empties those classes
 * afterwards. EngineHost calls Begin before it makes the back end, SaveAll between the OnQuit
 * calls and the destruction of the nodes, and End once the run is over. Static state outlives a
 * host, so whatever a run leaves behind has to be reset in End or the next host inherits it.
 */
using System.Globalization;

namespace Engine;

/// <summary>Sets up the engine's static state at the start of a run, and clears it at the end so that another host can follow.</summary>
internal static class HostSetup
{
    public static void Begin(HostOptions options)
    {
        EngineConsole.IsVerbose = options.Verbose;
        if (options.Seed is { } seed) EngineRandom.Seed(seed);
        if (options.TimeZone is { } zone) Time.UseZone(zone);
        if (options.StartTime is { } start) Time.StartAt(start);
        Application.CommandLine = options.CommandLine;
        Application.StartConfig = options.Config;
        // Brought to forward slashes without one at the end, so "/game/Assets/" becomes
        // "/game/Assets". An empty option falls back to the Assets folder beside the program.
        Application.DataFolder = options.AssetsFolder.Length > 0 ? Path.GetFullPath(options.AssetsFolder).Replace('\\', '/').TrimEnd('/') : AppContext.BaseDirectory.Replace('\\', '/').TrimEnd('/') + "/Assets";
        Application.PersistentFolder = options.FindPersistentFolder();
        Application.CacheFolder = Path.Combine(Application.PersistentFolder, "Cache");
        Application.Language = ToLanguage(options.Language ?? NameOfLanguage());
        (Screen.Width, Screen.Height) = (options.Width, options.Height);
        Resources.Open(options);
        // Has to follow Resources.Open, since the file is loaded through Resources.
        ApplicationFile.Read();
        // Also drops the remembered device id, so that the next one is read from this run's
        // persistent folder.
        Device.Read();
    }

    /// <summary>Saves what must not be lost when the program ends.</summary>
    public static void SaveAll() => Preferences.Save();

    public static void End()
    {
        // Clears the quit code among others; if it stayed, the next host would load no first scene
        // and end after one frame.
        Application.Reset();
        SceneManager.Clear();
        FramePasses.Clear();
        Routines.Clear();
        Destruction.Clear();
        NameIndex.Clear();
        TemplateList.Clear();
        SceneNode.ForgetChangedRects();
        CanvasUpdates.Clear();
        AnimationUpdates.Clear();
        Sound.Clear();
        Mixer.Clear();
        GlyphAtlas.Clear();
        Painter.ForgetDevice();
        Preferences.Forget();
        Input.Reset();
        Time.UseZone(null);
        Time.Begin(false);
    }

    /// <summary>The language as the environment names it, or as the system does: Windows and macOS keep it elsewhere.</summary>
    static string NameOfLanguage() =>
        new[] { "LC_ALL", "LC_MESSAGES", "LANG" }.Select(Environment.GetEnvironmentVariable).FirstOrDefault(value => value is { Length: > 0 })
            ?? CultureInfo.CurrentUICulture.Name;

    /// <summary>
    /// Only the first two letters choose the language: "de_DE.UTF-8" gives German, and "C" is too
    /// short and gives English. Chinese also needs a region or script: "zh_CN" is simplified,
    /// "zh_TW" and a bare "zh" are traditional.
    /// </summary>
    static SystemLanguage ToLanguage(string text)
    {
        return text.Length < 2 ? SystemLanguage.English : text[..2].ToLowerInvariant() switch
        {
            "ko" => SystemLanguage.Korean,
            "de" => SystemLanguage.German,
            "fr" => SystemLanguage.French,
            "es" => SystemLanguage.Spanish,
            "ja" => SystemLanguage.Japanese,
            "zh" when Names("CN") || Names("SG") || Names("Hans") => SystemLanguage.ChineseSimplified,
            "zh" => SystemLanguage.ChineseTraditional,
            _ => SystemLanguage.English,
        };

        bool Names(string regionOrScript) => text.Contains(regionOrScript, StringComparison.OrdinalIgnoreCase);
    }
}
