namespace Varnok;

// This part has the queue of changes. It decides which of two reminders at the same time wins, and tells the platform.
public partial class LocalPushModule
{
    const int GROUP_SIZE = 1000;

    static readonly TimeSpan nightBegin = new(22, 10, 0), nightEnd = new(8, 0, 0);

    /// <summary>The groups that compete for the same times, the weakest first.</summary>
    static readonly int[] groupsByRank = [TYPE_A, TYPE_C, TYPE_B, TYPE_F];

    /// <param name="Push">The reminder to set; null to cancel the one with this id.</param>
    readonly record struct Job(int Key, LocalPush? Push);

    public static bool IsNight(DateTime time) => time.TimeOfDay > nightBegin || time.TimeOfDay < nightEnd;
    public static int GetPushGroupFromId(int id) => id - id % GROUP_SIZE + 1;

    /// <summary>Returns 1 when the group of the first id wins, -1 when the other one does, and 0 when they don't compete.</summary>
    public static int IsPriorPush(int id, int otherId)
    {
        var (rank, otherRank) = (Array.IndexOf(groupsByRank, GetPushGroupFromId(id)), Array.IndexOf(groupsByRank, GetPushGroupFromId(otherId)));
        return rank < 0 || otherRank < 0 ? 0 : Math.Sign(rank - otherRank);
    }

    static int? FindStoredAt(DateTime time, int? except = null) =>
        Stored.Where(entry => entry.Value.Date == time && entry.Key != except).Select(entry => (int?)entry.Key).FirstOrDefault();

    void Clear(int from, int count = 1) => jobList.AddRange(Enumerable.Range(from, count).Select(id => new Job(id, Push: null)));

    /// <summary>Cancels a reminder so that its time is free at once, even before the queue runs.</summary>
    void ClearDataFirst(int id)
    {
        Stored.Remove(id);
        StorageModule.Save<BasicStorage>();
        Clear(id);
    }

    void AddRegistJob(int key, LocalPush push)
    {
        if (IsNight(push.Date))
        {
            LogSystem.Info($"LOCAL PUSH {key} IS NIGHT (SKIPPED) {push.Date}");
            return;
        }
        push.Key = key;
        jobList.Add(new(key, push));
    }

    /// <summary>Queues a reminder. It replaces a weaker one at the same time, and is dropped if there is a stronger one.</summary>
    void Overwrite(int key, LocalPush push)
    {
        if (jobList.FindIndex(job => job.Push?.Date == push.Date) is >= 0 and var index)
        {
            var queued = jobList[index].Key;
            if (IsPriorPush(queued, key) > 0)
            {
                Log($"[IGNORED ON REGIST] PUSH {key} CANCELED BY {queued} ON JOB LIST");
                return;
            }
            Log($"[OVERWRITE ON REGIST] PUSH {queued} REMOVED FROM JOB LIST BY {key}");
            jobList.RemoveAt(index);
        }
        if (FindStoredAt(push.Date) is { } stored && IsPriorPush(stored, key) is not 0 and var rank)
        {
            if (rank > 0)
            {
                Log($"[IGNORED] REGIST {key} IGNORED BY HIGH PRIORITY PUSH {stored}");
                return;
            }
            Log($"[OVERWRITE] PUSH {stored} CANCELED BY HIGH PRIORITY PUSH {key}");
            Clear(stored);
        }
        AddRegistJob(key, push);
    }

    /// <summary>Makes all queued changes. The platform is told of all cancelled reminders first, and then of all new ones.</summary>
    void Execute()
    {
        if (!isPushInitialized) return;
        List<int> cancelList = [];
        List<QoNotificationData> notiList = [];
        foreach (var (key, push) in jobList)
        {
            if (push == null)
            {
                if (Stored.Remove(key)) Log($"Cancel Local Push {key}");
                cancelList.Add(key);
                // Otherwise, a reminder that was set and cancelled in the same run would still be shown.
                notiList.RemoveAll(record => record.NotificationID == key);
            }
            else if (Regist(key, push) is { } record) notiList.Add(record);
        }
        jobList.Clear();
        StorageModule.Save<BasicStorage>();
        if (cancelList.Count > 0)
        {
            Log("CANCEL LOCAL PUSH KEYS : " + string.Join(' ', cancelList));
            luskModule.CancelLocalPush([.. cancelList]);
        }
        if (notiList.Count == 0) return;
        Log("REGIST LOCAL PUSH KEYS : " + string.Join(' ', notiList.Select(record => record.NotificationID)));
        luskModule.ReserveLocalPush(notiList);
    }

    /// <summary>Saves a reminder and returns what the platform must be told, if anything.</summary>
    QoNotificationData? Regist(int key, LocalPush push)
    {
        var date = push.Date;
        if (FindStoredAt(date, except: key) is { } other)
        {
            Log($"Same Time Push Already Registed {other} {date} {Stored[other].GetLocalizedString()}");
            return null;
        }
        var text = push.GetLocalizedString();
        Log($"Regist Local Push {key} {date} {text}");
        Stored[key] = push;
        if (!Enabled) return null;
        date = date.AddDays(-timeModule.DaysAhead);
        var time = new QoNotificationTime(date.Year, date.Month, date.Day, date.Hour, date.Minute, date.Second);
        return LuskModule.BuildLocalPushData(key, text, meta: "", time, QorAccount.LOCAL_PUSH_TYPE_ON, push.BadgeNumber);
    }
}
