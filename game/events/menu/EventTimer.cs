using System.Collections;

namespace Varnok;

/// <summary>How the time that an event has left is written.</summary>
public static class EventTimer
{
    public static void Show(Text text, TimeSpan remain)
    {
        if (remain.TotalSeconds < 1) TextExForLocalize.SetLocalizedText(text, "desc_timeEndTitle");
        else TextExForLocalize.SetLocalizedTimeSpan(text, remain);
    }

    /// <summary>Counts down until it is cancelled.</summary>
    public static IEnumerator Run(Text text, Func<TimeSpan> remain)
    {
        while (true)
        {
            Show(text, remain());
            yield return WaitFor.Seconds(1);
        }
    }

    /// <summary>Nobody is promised more than a month.</summary>
    public static string Format(TimeSpan remain) => I18N.GetLocalizedTimeSpan(remain.TotalDays is < 0 or > 30 ? TimeSpan.Zero : remain);
}
