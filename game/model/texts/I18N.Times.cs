namespace Varnok;

// This part writes how long something still takes.
public static partial class I18N
{
    /// <summary>Returns a text such as "05:09", "27:05:09" or, above three days, "4 days".</summary>
    public static string GetLocalizedTimeSpan(TimeSpan span)
    {
        if (span.TotalHours < 1) return $"{span.Minutes:00}:{span.Seconds:00}";
        return span.TotalDays > 3 ? span.Days + TimeSpace() + DayText() : $"{span.Hours + 24 * span.Days:00}:{span.Minutes:00}:{span.Seconds:00}";
    }

    /// <summary>Returns a text of one unit, or two while the larger one is small: "3 days", "27 h", "1 h 5 m", "1 m 30 s".</summary>
    public static string GetLocalizedTimeSpanShort(TimeSpan span)
    {
        if (span.TotalDays > 2) return span.Days + TimeSpace() + DayText();
        if (span.TotalHours > 2) return Hours(span.Hours + 24 * span.Days);
        if (span.TotalHours >= 1) return Hours(span.Hours) + (span.Minutes == 0 ? "" : " " + Minutes(span.Minutes));
        if (span.TotalMinutes >= 2) return Minutes(span.Minutes);
        if (span.TotalMinutes >= 1) return Minutes(span.Minutes) + (span.Seconds == 0 ? "" : " " + Seconds(span.Seconds));
        return Seconds(span.Seconds);
    }

    /// <summary>Returns a text such as "05:09", which means minutes and seconds below an hour, else hours and minutes.</summary>
    public static string GetLocalizedTimeSpanForStatus(TimeSpan span) =>
        span.TotalHours < 1 ? $"{span.Minutes:00}:{span.Seconds:00}" : $"{(int)span.TotalHours:00}:{span.Minutes:00}";

    /// <summary>Returns what is written between a number and its unit: a space, but nothing in Korean and Chinese.</summary>
    public static string TimeSpace() => Code is LangCode.KO or LangCode.ZH_CN or LangCode.ZH_TW ? "" : " ";

    public static string DayText() => GetText(Code == LangCode.EN ? "timescale_long_day" : "timescale_short_day");

    static string Hours(int count) => count + TimeSpace() + GetText("timescale_short_hour");
    static string Minutes(int count) => count + TimeSpace() + GetText("timescale_short_minute");
    static string Seconds(int count) => count + TimeSpace() + GetText("timescale_short_second");
}
