/*
 * Keeps a SolidBackup for each part of the saved data and moves changes between the storages,
 * these copies and the server. A save passes through two messages: at SaveBegun the backups of
 * that module note the content, and at SaveSucceeded they take it as their copy. What has changed
 * is uploaded, or stays due until the connection opens or is repaired. A login runs Reconcile,
 * which asks for the server's timestamps, fetches and saves what is newer there, and then uploads
 * what is newer here.
 */
using System.Collections;

namespace Varnok;

/// <summary>Backs up story, wardrobe and stash on the server after each save. At a login, the later version is used.</summary>
public class SyncBackupModule : Module
{
    /// <summary>Seconds by which story and wardrobe delay saving, so that many quick changes are uploaded together.</summary>
    public const float SYNC_MIN_INTERVAL = 5;

    [Injection] readonly StorageModule<StoryStorage> story = null!;
    [Injection] readonly StorageModule<CostumeStorage> costume = null!;
    [Injection] readonly StorageModule<StashStorage> stash = null!;
    [Injection] readonly ServerModule serverModule = null!;
    /// <summary>
    /// The first three belong to the story module, so one story save goes through three backups.
    /// </summary>
    SolidBackup[] backups = [];

    public override void OnRegistered()
    {
        story.SaveDelayInterval = costume.SaveDelayInterval = SYNC_MIN_INTERVAL;
        backups =
        [
            new SolidBackup<StorySolid, DownloadStorySolidReq, UploadStorySolidReq>(
                story, story.Storage, SavedSolids.ReadStory, SavedSolids.Write, SavedSolids.AreSame),
            new SolidBackup<StoryCharacterSolid, DownloadStoryCharacterSolidReq, UploadStoryCharacterSolidReq>(
                story, story.Storage, SavedSolids.ReadStoryCharacter, SavedSolids.Write, SavedSolids.AreSame),
            new SolidBackup<StoryPropSolid, DownloadStoryPropSolidReq, UploadStoryPropSolidReq>(
                story, story.Storage, SavedSolids.ReadStoryProp, SavedSolids.Write, SavedSolids.AreSame),
            new SolidBackup<CostumeSolid, DownloadCostumeSolidReq, UploadCostumeSolidReq>(
                costume, costume.Storage, SavedSolids.ReadCostume, SavedSolids.Write, SavedSolids.AreSame),
            new SolidBackup<StashSolid, DownloadStashSolidReq, UploadStashSolidReq>(
                stash, stash.Storage, SavedSolids.ReadStash, SavedSolids.Write, SavedSolids.AreSame),
        ];
        // The copies start out empty. Without this step, the first save would count as a change
        // even if the data had stayed the same.
        CopyFromStorage();
    }

    /// <summary>Writes the story's quest groups to the log, as they were last backed up.</summary>
    public void PrintQuestGroup(string text)
    {
        var groups = backups.OfType<SolidBackup<StorySolid, DownloadStorySolidReq, UploadStorySolidReq>>().Single().Copy.QuestGroups;
        LogSystem.Info($"QuestGroup {text}: {groups.Values.Sum(group => group.Count)}");
        foreach (var (id, group) in groups)
            foreach (var (key, entry) in group) LogSystem.Info($"   {id}, {key}, {entry}");
    }

    void CopyFromStorage()
    {
        foreach (var backup in backups)
        {
            backup.CopyFromStorage();
            backup.IsUploadDue = false;
        }
    }

    /// <summary>
    /// The content is noted when the save begins, because the storage can change before it ends.
    /// The copy would otherwise hold changes that aren't in the saved file.
    /// </summary>
    void NoteSave(StorageModule saving)
    {
        foreach (var backup in backups.Where(backup => backup.Saves == saving)) backup.NoteSave();
    }

    void BackUp(StorageModule saved)
    {
        // The operator |= runs TakeSaved even if an upload is already due; with || the copy would
        // stay at the older save. It also keeps an earlier change due when this save brings
        // nothing new for that part.
        foreach (var backup in backups.Where(backup => backup.Saves == saved)) backup.IsUploadDue |= backup.TakeSaved();
        UploadWhatIsDue();
    }

    /// <summary>Uploads changes without waiting for replies. If one is lost, the next login uploads it again.</summary>
    void UploadWhatIsDue()
    {
        // What is due stays marked, and the handlers of Opened and Repaired try again.
        if (!serverModule.TakesRequests) return;
        foreach (var backup in backups.Where(backup => backup.IsUploadDue)) StartUpload(backup).Request();
    }

    static SuccessRequestBase StartUpload(SolidBackup backup)
    {
        // Cleared before the reply arrives, so that a save ending in the meantime can set it
        // again.
        backup.IsUploadDue = false;
        return backup.NewUpload();
    }

    /// <summary>
    /// Quest groups are counted by their entries: two groups with 2 and 3 entries give 5. The same
    /// object later holds the reply, which ServerCopies reads.
    /// </summary>
    static ProbeSolidTimestampsReq NewProbe() => new()
    {
        StoryCurrentAreaNumber = StoryStorage.CurrentAreaNumber,
        StoryCurrentDayNumber = StoryStorage.CurrentDayNumber,
        StoryCompletedDayQuestCount = StoryStorage.CompletedDayQuests.Count,
        StoryQuestGroupCount = StoryStorage.QuestGroups.Raw.Values.Sum(group => group.Count),
        StoryCharacterUnlockInfoCount = StoryStorage.CharacterUnlockInfos.Count,
        StoryPropChangeHistoryCount = StoryStorage.PropChangeHistory.Count,
        CostumeWearCount = CostumeStorage.WearCostumes.Count,
        CostumeCollectCount = CostumeStorage.CollectCostumes.Count,
        SeenCostumeCount = CostumeStorage.SeenCostumes.Count,
    };

    /// <summary>Returns what the server has of each backup, in the order of <see cref="backups"/>.</summary>
    static (DateTime Timestamp, bool IsObsoleted)[] ServerCopies(ProbeSolidTimestampsReq probe) =>
    [
        (probe.StoryTimestamp, probe.StorySolidObsoleted),
        (probe.StoryCharacterTimestamp, probe.StoryCharacterSolidObsoleted),
        (probe.StoryPropTimestamp, probe.StoryPropSolidObsoleted),
        (probe.CostumeTimestamp, probe.CostumeSolidObsoleted),
        (probe.StashTimestamp, false),
    ];

    /// <summary>
    /// A yielded bool is the result and has to end the chore: the steps after a yielded false rely
    /// on not being run.
    /// </summary>
    IEnumerator<ChoreReturn<bool>> Reconcile()
    {
        var probe = NewProbe();
        yield return WaitFor.Reply(probe);
        if (!probe.Success) yield return false;

        List<(SolidBackup Backup, SuccessRequestBase Request)> downloads = [];
        List<SolidBackup> uploads = [];
        // Zip pairs by position and stops at the shorter list, so a new backup also needs its row
        // in ServerCopies, at the same place.
        foreach (var (backup, theirs) in backups.Zip(ServerCopies(probe)))
        {
            // Equal timestamps need no transfer. An obsoleted solid is downloaded even if the
            // client's is newer.
            if (backup.Timestamp < theirs.Timestamp || theirs.IsObsoleted) downloads.Add((backup, backup.NewDownload()));
            else if (backup.Timestamp > theirs.Timestamp) uploads.Add(backup);
        }

        // All downloads have to arrive before any is written. The story's three parts share one timestamp, so if only some were saved, the
        // empty others would look newer than the server's.
        foreach (var (_, download) in downloads)
        {
            yield return WaitFor.Reply(download);
            if (!download.Success) yield return false;
        }
        // FindAll restores all parts at once, before the first save. With a lazy Where, the story
        // would be saved after its first part, without the other two. Parts that the server
        // doesn't have are left as they are.
        var restored = downloads.FindAll(download => download.Backup.Restore(download.Request));
        // Distinct saves the story once, even if three parts were restored. Restored parts equal
        // their copies, so this save doesn't make them due for upload.
        foreach (var saves in restored.Select(download => download.Backup.Saves).Distinct()) saves.SaveNow();

        // Select is lazy, so each request is made only in its turn, with the copy of that moment.
        // If one fails, the later backups keep their marks.
        foreach (var upload in uploads.Select(StartUpload))
        {
            yield return WaitFor.Reply(upload);
            if (!upload.Success) yield return false;
        }
        yield return true;
    }

    [RequestHandler]
    IEnumerator Handler(ServerModule.LoginTaskBackupReq task)
    {
        var isReconciled = ChoreReturn.Call(Reconcile());
        yield return isReconciled;
        task.ReplyResult(isReconciled.Value);
    }

    [Handler] void Handler(StorageModule<StoryStorage>.SaveBegun msg) => NoteSave(story);
    [Handler] void Handler(StorageModule<CostumeStorage>.SaveBegun msg) => NoteSave(costume);
    [Handler] void Handler(StorageModule<StashStorage>.SaveBegun msg) => NoteSave(stash);
    [Handler] void Handler(StorageModule<StoryStorage>.SaveSucceeded msg) => BackUp(story);
    [Handler] void Handler(StorageModule<CostumeStorage>.SaveSucceeded msg) => BackUp(costume);
    [Handler] void Handler(StorageModule<StashStorage>.SaveSucceeded msg) => BackUp(stash);
    [Handler] void Handler(ServerModule.Opened msg) => UploadWhatIsDue();
    [Handler] void Handler(TSEModule.Repaired msg) => UploadWhatIsDue();
    /// <summary>
    /// The saved data has just been wiped. Copies of the old data, with their old timestamps, could
    /// otherwise be uploaded to the next account or server.
    /// </summary>
    [Handler] void Handler(SyncReportModule.ServerSwapped msg) => CopyFromStorage();
    [Handler] void Handler(LogoutModule.AccountCleared msg) => CopyFromStorage();
}
