using System.Globalization;
using System.Text;
using Engine;

namespace Services;

/// <summary>
/// Stands in for a wall of paid offers. It has one task a day: to watch an advert to its end. The days on which that was done lie in a
/// file, where the server looks them up. A screen draws the wall while <see cref="IsOpen"/> is true.
/// </summary>
public sealed class Offerwall(Func<string> findFolder, HouseAds ads)
{
    public const int COINS = 200;

    const int DAYS_KEPT = 30;
    const string DAY_FORMAT = "yyyy-MM-dd";

    Action? closed;
    List<DateOnly> doneDays = [];

    public bool IsOpen => closed != null;

    public bool IsDoneToday => doneDays.Contains(Today);

    static DateOnly Today => DateOnly.FromDateTime(Time.LocalNow);

    /// <summary>Reads the days on which the task was done, oldest first, on any thread. Lines that are no dates are skipped.</summary>
    public static List<DateOnly> ReadDoneDays(string folder)
    {
        List<DateOnly> days = [];
        foreach (var line in File.Exists(PathIn(folder)) ? File.ReadAllLines(PathIn(folder)) : [])
            if (DateOnly.TryParseExact(line, DAY_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out var day))
                days.Add(day);
        days.Sort();
        return days;
    }

    public void BeginTask()
    {
        if (IsOpen && !IsDoneToday) ads.Play(earned: () => UseFile(MarkToday), closed: () => { });
    }

    public void Close()
    {
        var tell = closed;
        closed = null;
        tell?.Invoke();
    }

    internal void Open(Action whenClosed)
    {
        closed = whenClosed;
        UseFile(() => doneDays = ReadDoneDays(findFolder()));
    }

    static string PathIn(string folder) => Path.Combine(folder, "Offerwall.txt");

    static void UseFile(Action use)
    {
        try
        {
            use();
        }
        catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error("The offerwall cannot reach its file: " + problem.Message);
        }
    }

    void MarkToday()
    {
        List<DateOnly> days = [.. doneDays.TakeLast(DAYS_KEPT), Today];
        SafeFile.Write(PathIn(findFolder()), Encoding.UTF8.GetBytes(string.Join('\n', days.Select(day => day.ToString(DAY_FORMAT)))));
        doneDays = days;
    }
}
