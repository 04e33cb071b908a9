namespace Workbench;

/// <summary>What the developers' menu changes.</summary>
static class DeveloperValues
{
    [PlayValue("difficulty-level")] static int DifficultyLevel() => BasicStorage.DifficultyLevel;
    [PlayValue("focus-outer-rate")] static string FocusOuterRate() => $"{TransitionOptions.FocusOuterRate:F1}";

    /// <summary>Finished GIF files. Their thread needs real time, which a play without a window would not give it.</summary>
    [PlayValue("recordings", IsFleeting = true)]
    static int Recordings()
    {
        Thread.Sleep(millisecondsTimeout: 20);
        var folder = EnginePath.StorageToFullPath(AniGifModule.DEFAULT_SAVE_DIRECTORY);
        return Directory.Exists(folder) ? Directory.GetFiles(folder, "*.gif").Length : 0;
    }
}
