namespace Varnok;

/// <summary>The client's copy of one solid, which stands between a save and the server.</summary>
abstract class SolidBackup(StorageModule saves, LocalJsonStorage storage)
{
    /// <summary>The module that saves the storage.</summary>
    public StorageModule Saves => saves;
    public LocalJsonStorage Storage => storage;

    /// <summary>When the content of the copy was saved.</summary>
    public abstract DateTime Timestamp { get; }

    /// <summary>The storage differs from the copy.</summary>
    public abstract bool IsChanged { get; }

    /// <summary>The copy holds a change that is neither on the server nor on its way there.</summary>
    public bool IsUploadDue { get; set; }

    public abstract void CopyFromStorage();
    public abstract SuccessRequestBase NewUpload();
    public abstract SuccessRequestBase NewDownload();

    /// <summary>Puts what a download has brought into storage and copy. False when it brought nothing.</summary>
    public abstract bool Restore(SuccessRequestBase download);
}

/// <inheritdoc/>
sealed class SolidBackup<TSolid, TDownload, TUpload>(
    StorageModule saves, LocalJsonStorage storage, Func<TSolid> read, Action<TSolid> write, Func<TSolid, TSolid, bool> areSame) : SolidBackup(saves, storage)
    where TSolid : DataSolid, new()
    where TDownload : DownloadSolidReq<TSolid>, new()
    where TUpload : UploadSolidReq<TSolid>, new()
{
    public TSolid Copy { get; private set; } = new();
    public override DateTime Timestamp => Copy.Timestamp;
    public override bool IsChanged => !areSame(read(), Copy);

    public override void CopyFromStorage() => TakeCopy(Storage.Timestamp);
    public override SuccessRequestBase NewUpload() => new TUpload { Solid = Copy };
    public override SuccessRequestBase NewDownload() => new TDownload();

    public override bool Restore(SuccessRequestBase download)
    {
        if (((TDownload)download).Solid is not { } solid) return false;
        write(solid);
        TakeCopy(solid.Timestamp);
        Storage.ComeAfter(solid.Timestamp);
        IsUploadDue = false;
        return true;
    }

    void TakeCopy(DateTime timestamp)
    {
        Copy = read();
        Copy.Timestamp = timestamp;
    }
}
