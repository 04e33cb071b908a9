namespace Quorin;

/// <summary>One document that the program keeps in a file of its own. Subclasses bring the format; <see cref="StorageModule{T}"/> decides when to load and save.</summary>
public abstract class LocalStorage
{
    /// <summary>The file's name below <see cref="BasePath"/>.</summary>
    public abstract string SavePath { get; }
    public virtual string BasePath => Application.PersistentFolder;
    public string FullPath => Path.Combine(BasePath, SavePath);

    public virtual int SaveFormatVersion => 1;
    public virtual int LoadedFormatVersion => 1;
    public virtual DateTime Timestamp => DateTime.MinValue;

    /// <summary>Whether the device's own backup may include the file.</summary>
    public virtual bool IOSBackupFlag => true;

    /// <summary>The file holds something that must stay as it is: nothing is written over it while the program runs.</summary>
    public bool IsFileProtected { get; protected set; }

    /// <summary>It holds nothing but defaults that are not worth a file: saving is passed over, and nobody hears of a save.</summary>
    public virtual bool IsUntouched => false;

    /// <summary>Names the files of a save of several storages, while it lasts.</summary>
    internal string GroupList => Path.Combine(BasePath, "Saving.txt");

    /// <summary>There is a file, and it is not empty.</summary>
    protected bool HasFile => new FileInfo(FullPath) is { Exists: true, Length: > 0 };

    /// <summary>Subclasses reset their own content first.</summary>
    public virtual void MakeDefault() => ResetMetaData();

    public virtual void ResetMetaData() { }

    /// <summary>Writes the whole document, through <see cref="SafeFile.Write"/>.</summary>
    public abstract bool Save();

    /// <summary>False: there was nothing to read, or nothing readable; the caller takes the defaults.</summary>
    public abstract bool Load();

    public void Delete()
    {
        SafeFile.Delete(FullPath);
        IsFileProtected = false;
    }

    /// <summary>Loads, or takes the defaults. A file that holds something unreadable is set aside, so that the next save does not destroy it.</summary>
    /// <returns>False when there was such a file.</returns>
    internal bool LoadOrMakeDefault()
    {
        SafeFile.FinishTogether(GroupList);
        var reason = "its content is damaged";
        try
        {
            if (LoadPatiently()) return true;
        }
        catch (Exception e)
        {
            reason = e.Message;
        }
        var isDamaged = !IsFileProtected && File.Exists(FullPath);
        if (isDamaged) IsFileProtected = !SafeFile.SetAside(FullPath, reason);
        MakeDefault();
        return !isDamaged;
    }

    /// <summary>A file that another program has for a moment, such as a backup, is not damaged.</summary>
    bool LoadPatiently()
    {
        const int TRIES = 20, PAUSE_MILLISECONDS = 50;
        for (var triesLeft = TRIES - 1; ; triesLeft--)
        {
            try
            {
                return Load();
            }
            catch (IOException) when (triesLeft > 0)
            {
                Thread.Sleep(PAUSE_MILLISECONDS);
            }
        }
    }
}
