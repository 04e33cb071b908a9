using Newtonsoft.Json;

namespace Varnok;

/// <summary>Saves the journal: the reports that the server hasn't confirmed yet.</summary>
public class SyncStorage : LocalJsonStorage
{
    /// <summary>The waiting reports, oldest first.</summary>
    public static readonly List<PostReportReq> Requests = [];

    /// <summary>The server that the journal and the other saved data belong to; empty before the first login.</summary>
    public static string? ServerName = "";

    /// <summary>
    /// The account that the player is logging out of or deleting, or <see cref="GONE"/>; 0 when there is none. A login to any other
    /// account deletes the saved data first.
    /// </summary>
    public static long LeavingUserId;

    /// <summary>The report of a won stage whose coins aren't final yet, in case the program ends before they are; null when there is none.</summary>
    public static PostReportReq? KeptWin;

    /// <summary>Stands for the account that is left while its saved data is being deleted. No account has this id.</summary>
    public const long GONE = -1;

    public SyncStorage() => UseIndentedFormat = true;

    public override string SavePath => "SyncStorage.json";
    public override bool IOSBackupFlag => false;

    protected override void SetDefaults()
    {
        ServerName = "";
        LeavingUserId = 0;
        KeptWin = null;
        Requests.Clear();
    }

    protected override void Serialize(JsonWriter writer)
    {
        writer.Property("ServerName", ServerName);
        writer.ObjectArrayProperty("Requests", Requests, report => SerializeRequest(writer, report));
        if (LeavingUserId != 0) writer.Property("LeavingUserId", LeavingUserId);
        if (KeptWin != null) writer.ObjectProperty("KeptWin", KeptWin, report => SerializeRequest(writer, report));
    }

    protected override void Deserialize(JsonReader reader)
    {
        reader.Property("ServerName", out ServerName);
        reader.StartArrayProperty("Requests");
        Requests.Clear();
        while (!reader.TryEndArray())
            if (DeserializeRequest(reader) is { } report)
                Requests.Add(report);
        if (!reader.TryProperty("LeavingUserId", out LeavingUserId)) LeavingUserId = 0;
        KeptWin = reader.TryPropertyName("KeptWin") ? DeserializeRequest(reader) : null;
    }

    static void SerializeRequest(JsonWriter writer, PostReportReq report)
    {
        writer.Property("Type", report.GetType().Name);
        writer.Property("PostReportId", report.PostReportId);
        writer.Property("TimestampUtc", report.TimestampUtc.ToBinary());
        if (JournalEntry.Of(report) is { } entry) entry.Members(new(writer), report);
        else LogSystem.Error("SyncStorage.Serialize(): Unknown Type: " + report.GetType().Name);
    }

    /// <summary>Reads one report; null when it can't be read, so that the others are still used.</summary>
    static PostReportReq? DeserializeRequest(JsonReader reader)
    {
        var depth = reader.Depth;
        reader.StartObject();
        reader.Property("Type", out string? name);
        reader.Property("PostReportId", out long id);
        reader.PropertyFromLong("TimestampUtc", out DateTime time);
        if (CreateRequestByName(name) is { } report && TryReadMembers(reader, report))
        {
            report.PostReportId = id;
            report.TimestampUtc = time;
            return report;
        }
        LogSystem.Error("SyncStorage.DeserializeRequest(): Unknown Type: " + name);
        reader.UpTo(depth);
        return null;
    }

    static PostReportReq? CreateRequestByName(string? name)
    {
        if (JournalEntry.Named(name) is { } entry) return entry.Create();
        LogSystem.Error("SyncStorage.CreateRequestByName(): No such type: " + name);
        return null;
    }

    static bool TryReadMembers(JsonReader reader, PostReportReq report)
    {
        try
        {
            JournalEntry.Of(report)!.Members(new(reader), report);
            return reader.TryEndObject();
        }
        catch (JsonException)
        {
            return false;
        }
    }
}
