using Varnok.Protocol;

namespace Services;

/// <summary>Keeps copies of the player's saves, just as they came. The client decides which copy is the better one.</summary>
static class Backups
{
    public static bool Probe(Visit visit, ProbeSolidTimestampsReq probe)
    {
        probe.StoryTimestamp = StampOf<StorySolid>(visit);
        probe.StoryCharacterTimestamp = StampOf<StoryCharacterSolid>(visit);
        probe.StoryPropTimestamp = StampOf<StoryPropSolid>(visit);
        probe.CostumeTimestamp = StampOf<CostumeSolid>(visit);
        probe.StashTimestamp = StampOf<StashSolid>(visit);
        return true;
    }

    public static bool Upload<T>(Visit visit, UploadSolidReq<T> upload) where T : DataSolid
    {
        if (upload.Solid is not { } solid) return false;
        visit.Database.Execute(
            "INSERT OR REPLACE INTO solids VALUES (?1, ?2, ?3, ?4)",
            visit.Account.Id, typeof(T).Name, solid.Timestamp.ToBinary(), Database.Pack(solid));
        return true;
    }

    public static bool Download<T>(Visit visit, DownloadSolidReq<T> download) where T : DataSolid
    {
        try
        {
            download.Solid = Find<T>(visit.Database, visit.Account.Id);
        }
        catch (EndOfStreamException)
        {
            // A failure would end this login and every later one. Without the server's copy, the client keeps its own.
            visit.Settings.Warn($"The {typeof(T).Name} of user {visit.Account.Id} can't be read.");
        }
        return true;
    }

    public static T? Find<T>(Database database, long account) where T : DataSolid => database
        .Query("SELECT body FROM solids WHERE account = ?1 AND kind = ?2", row => Database.Unpack<T>(row, 0), account, typeof(T).Name)
        .FirstOrDefault();

    public static void Forget(Visit visit) => visit.Database.Execute("DELETE FROM solids WHERE account = ?1", visit.Account.Id);

    /// <summary>When the server's copy was made; the earliest date when there is none.</summary>
    static DateTime StampOf<T>(Visit visit) where T : DataSolid => DateTime.FromBinary(
        visit.Database.Number("SELECT stamp FROM solids WHERE account = ?1 AND kind = ?2", visit.Account.Id, typeof(T).Name));
}
