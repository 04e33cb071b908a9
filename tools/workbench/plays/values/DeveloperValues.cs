namespace Workbench;

/// <summary>What plays can expect of settings in the developers' menu.</summary>
static class DeveloperValues
{
    [PlayValue("difficulty-level")] static int DifficultyLevel() => BasicStorage.DifficultyLevel;
    [PlayValue("focus-outer-rate")] static string FocusOuterRate() => $"{TransitionOptions.FocusOuterRate:F1}";

    /// <summary>
    /// The number of finished GIF files. Waits a little, since their thread needs real time, which a fast play doesn't give.
    /// </summary>
    [PlayValue("recordings", IsFleeting = true)]
    static int Recordings()
    {
        Thread.Sleep(millisecondsTimeout: 20);
        var folder = EnginePath.StorageToFullPath(AniGifModule.DEFAULT_SAVE_DIRECTORY);
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.gif").Length : 0;
    }
}
