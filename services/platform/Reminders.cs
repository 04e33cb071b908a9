using System.Text;
using Engine;
using Newtonsoft.Json;
using Varnok;

namespace Services;

/// <summary>A notification that the game has reserved.</summary>
/// <param name="Due">When the reminder is due, on the machine's clock.</param>
public sealed record Reminder(int Id, DateTime Due, string Text, int Badge);

/// <summary>Stands in for a phone's notifications and keeps them in a file. What falls due while the game is closed is dropped.</summary>
public sealed class Reminders(Func<string> findFolder)
{
    /// <summary>The reserved reminders, the earliest first.</summary>
    public IReadOnlyList<Reminder> Reserved => Waiting;

    List<Reminder> Waiting => field ??= Read().FindAll(reminder => reminder.Due >= Time.LocalNow);
    string FilePath => Path.Combine(findFolder(), "Reminders.json");

    /// <summary>Reserves notifications. One with an id that is already reserved replaces the earlier one.</summary>
    public void Reserve(IReadOnlyList<QoNotificationData> notifications)
    {
        foreach (var data in notifications)
        {
            Waiting.RemoveAll(reminder => reminder.Id == data.NotificationID);
            Waiting.Add(new(data.NotificationID, DueTime(data), Encoding.UTF8.GetString(Convert.FromBase64String(data.Message!)), data.BadgeNumber));
        }
        Waiting.Sort((one, other) => one.Due.CompareTo(other.Due));
        Write();
    }

    public void Cancel(Predicate<Reminder> which)
    {
        if (Waiting.RemoveAll(which) > 0) Write();
    }

    /// <summary>Removes all reminders that have fallen due and returns the latest of them; null when there is none.</summary>
    public Reminder? TakeDue()
    {
        Reminder? latest = null;
        while (Waiting is [var first, ..] && first.Due <= Time.LocalNow)
        {
            latest = first;
            Waiting.RemoveAt(0);
        }
        if (latest != null) Write();
        return latest;
    }

    static DateTime DueTime(QoNotificationData data)
    {
        var (year, month, day, hour, minute, second) = data.Time;
        var due = data.PushType switch
        {
            QorAccount.LOCAL_PUSH_TYPE_ON => new DateTime(year, month, day, hour, minute, second),
            QorAccount.LOCAL_PUSH_TYPE_AFTER => Time.LocalNow + new TimeSpan(day, hour, minute, second),
            _ => Time.LocalNow,
        };
        return DateTime.SpecifyKind(due, DateTimeKind.Unspecified);
    }

    List<Reminder> Read()
    {
        WriteQueue.Finish();
        try
        {
            var kept = File.Exists(FilePath) ? JsonConvert.DeserializeObject<List<Reminder>>(File.ReadAllText(FilePath)) : null;
            return [.. (kept ?? []).Where(reminder => reminder is { Text: not null }).OrderBy(reminder => reminder.Due)];
        }
        catch (Exception problem) when (problem is JsonException or IOException or UnauthorizedAccessException)
        {
            SafeFile.SetAside(FilePath, problem.Message);
            return [];
        }
    }

    void Write()
    {
        var (file, bytes) = (FilePath, Encoding.UTF8.GetBytes(JsonConvert.SerializeObject(Waiting, Formatting.Indented)));
        WriteQueue.Add(() =>
        {
            try
            {
                SafeFile.Write(file, bytes);
            }
            catch (Exception problem) when (problem is IOException or UnauthorizedAccessException)
            {
                EngineConsole.Warning("The reminders cannot be kept: " + problem.Message);
            }
        });
    }
}
