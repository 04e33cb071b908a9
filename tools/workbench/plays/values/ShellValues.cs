namespace Workbench;

/// <summary>What plays can expect of the game as a whole: its state, clock and settings.</summary>
static class ShellValues
{
    [PlayValue("state")]
    static AppStateModule.State? State() => GameSystem.FindModule<AppStateModule>()?.CurrentState;

    /// <summary>The time of the game's own clock; "none" before the login, when it isn't known yet.</summary>
    [PlayValue("clock", IsFleeting = true)]
    static DateTime? Clock() => GameSystem.FindModule<TimeModule>() is { IsInitialized: true } time ? time.ClockTime : null;

    [PlayValue("language")]
    static LangCode Language() => I18N.Code;

    [PlayValue("music")]
    static bool Music() => !BasicStorage.BGMMute;

    /// <summary>Whether sounds are heard, whatever the settings say.</summary>
    [PlayValue("sounds")]
    static bool Sounds() => Sound.Buses.Any(bus => !bus.Muted);
}
