namespace Workbench;

/// <summary>What plays can expect of the shell: screen, clock and settings.</summary>
static class ShellValues
{
    [PlayValue("state")]
    static AppStateModule.State? State() => GameSystem.FindModule<AppStateModule>()?.CurrentState;

    /// <summary>The game's own clock, which is known from the login on.</summary>
    [PlayValue("clock", IsFleeting = true)]
    static DateTime? Clock() => GameSystem.FindModule<TimeModule>() is { IsInitialized: true } time ? time.ClockTime : null;

    [PlayValue("language")]
    static LangCode Language() => I18N.Code;

    [PlayValue("music")]
    static bool Music() => !BasicStorage.BGMMute;
}
