namespace Quorin;

/// <summary>
/// Manages one storage. Loads it when the module is registered; saves it some seconds after the last request, and when the module is
/// unregistered.
/// </summary>
public class StorageModule<T> : StorageModule where T : LocalStorage, new()
{
    public const float DEFAULT_SAVE_DELAY_INTERVAL = 3;

    readonly SaveBegun saveBegunMsg = new();
    readonly SaveSucceeded saveSucceededMsg = new();
    float saveRequestTime;
    string? lastFailure;

    public StorageModule() : base(typeof(T)) => Storage.MakeDefault();

    /// <summary>Sent while the storage still has what the save writes. It may have changed when <see cref="SaveSucceeded"/> comes.</summary>
    public class SaveBegun : MessageBase;

    public class SaveSucceeded : MessageBase;

    public class SaveFailed : MessageBase
    {
        public string Output = "";
    }

    public T Storage { get; } = new();
    public override LocalStorage Document => Storage;
    public override bool IsSavePending => changed.Contains(this) || !WriteQueue.IsEmpty;
    public float SaveDelayInterval { get; set; } = DEFAULT_SAVE_DELAY_INTERVAL;
    public DateTime Timestamp => Storage.Timestamp;

    public override void OnRegistered()
    {
        if (Storage.LoadOrMakeDefault()) return;
        new Damaged().Dispatch();
        // The damaged file could not be set aside. It will not be overwritten, so nothing can be saved.
        if (Storage.IsFileProtected) new Unwritable().Dispatch();
    }

    public override void OnUnregistering()
    {
        SaveNow();
        FinishSaves();
        // What was refused goes with each later save, so that a nearly full disk can't take a part of it. The last one gives up.
        if (Gather() is [_]) changed.Clear();
    }

    public override void Update()
    {
        ReportFinished();
        if (changed.Contains(this) && Time.SinceStartup > saveRequestTime + SaveDelayInterval) SaveNow();
    }

    public override void Save()
    {
        if (!changed.Contains(this)) changed.Add(this);
        saveRequestTime = Time.SinceStartup;
    }

    public override void SaveNow()
    {
        Save();
        WriteQueue.AddAtEndOfFrame(WriteChanged);
    }

    public override void MakeDefault()
    {
        FinishSaves();
        Storage.MakeDefault();
    }

    public override void Delete()
    {
        FinishSaves();
        Storage.Delete();
    }

    private protected override void ReportBegin() => saveBegunMsg.Dispatch();

    private protected override void Report(string? failure)
    {
        if (failure == null) saveSucceededMsg.Dispatch();
        else Fail(failure);
        lastFailure = failure;
    }

    /// <summary>Tries again after the usual delay. The same failure is logged only once.</summary>
    void Fail(string why)
    {
        Save();
        if (why != lastFailure) EngineConsole.Error($"{Storage.FullPath} was not saved: {why}");
        new SaveFailed { Output = why }.Dispatch();
        new Unwritable().Dispatch();
    }
}
