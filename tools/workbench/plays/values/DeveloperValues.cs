namespace Workbench;

/// <summary>What the developers' menu changes.</summary>
static class DeveloperValues
{
    [PlayValue("difficulty-level")] static int DifficultyLevel() => BasicStorage.DifficultyLevel;
    [PlayValue("focus-outer-rate")] static string FocusOuterRate() => $"{TransitionOptions.FocusOuterRate:F1}";
}
