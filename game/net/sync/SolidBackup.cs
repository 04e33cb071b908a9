namespace Varnok;

/// <summary>The client's copy of one solid, a part of the saved data that the server backs up.</summary>
abstract class SolidBackup(StorageModule saves, LocalJsonStorage storage)
{
    /// <summary>The module that saves the storage from which the copy comes.</summary>
    public StorageModule Saves => saves;
    public LocalJsonStorage Storage => storage;

    /// <summary>When the copied data was saved.</summary>
    public abstract DateTime Timestamp { get; }

    /// <summary>Whether the copy has changes that still have to be sent to the server.</summary>
    public bool IsUploadDue { get; set; }

    public abstract void CopyFromStorage();

    /// <summary>Notes what a save writes, for <see cref="TakeSaved"/>.</summary>
    public abstract void NoteSave();

    /// <summary>Copies what the save has written; false when that is nothing new.</summary>
    public abstract bool TakeSaved();
    public abstract SuccessRequestBase NewUpload();
    public abstract SuccessRequestBase NewDownload();

    /// <summary>Writes downloaded data into the storage and the copy; false when the server had none.</summary>
    public abstract bool Restore(SuccessRequestBase download);
}

/// <inheritdoc/>
sealed class SolidBackup<TSolid, TDownload, TUpload>(
    StorageModule saves, LocalJsonStorage storage, Func<TSolid> read, Action<TSolid> write, Func<TSolid, TSolid, bool> areSame) : SolidBackup(saves, storage)
    where TSolid : DataSolid, new()
    where TDownload : DownloadSolidReq<TSolid>, new()
    where TUpload : UploadSolidReq<TSolid>, new()
{
    /// <summary>What a save is writing now; null when it is the same as the copy.</summary>
    TSolid? beingSaved;

    public TSolid Copy { get; private set; } = new();
    public override DateTime Timestamp => Copy.Timestamp;

    public override void CopyFromStorage() => TakeCopy(Storage.Timestamp);

    public override void NoteSave()
    {
        var next = read();
        next.Timestamp = Storage.Timestamp;
        beingSaved = areSame(next, Copy) ? null : next;
    }

    public override bool TakeSaved()
    {
        if (beingSaved == null) return false;
        Copy = beingSaved;
        beingSaved = null;
        return true;
    }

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
        beingSaved = null;
    }
}
