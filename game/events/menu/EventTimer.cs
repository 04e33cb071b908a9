using System.Collections;

namespace Varnok;

/// <summary>Writes how much time an event has left.</summary>
public static class EventTimer
{
    public static void Show(Text text, TimeSpan remain)
    {
        if (remain.TotalSeconds < 1) TextExForLocalize.SetLocalizedText(text, "desc_timeEndTitle");
        else TextExForLocalize.SetLocalizedTimeSpan(text, remain);
    }

    /// <summary>Updates the text every second until the chore is cancelled.</summary>
    public static IEnumerator Run(Text text, Func<TimeSpan> remain)
    {
        while (true)
        {
            Show(text, remain());
            yield return WaitFor.Seconds(1);
        }
    }

    /// <summary>Returns the time as text. No event lasts longer than 30 days, so more counts as none.</summary>
    public static string Format(TimeSpan remain) => I18N.GetLocalizedTimeSpan(remain.TotalDays is < 0 or > 30 ? TimeSpan.Zero : remain);
}
