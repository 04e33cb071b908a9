using System.Diagnostics;

namespace Quorin;

/// <summary>
/// A document that the program keeps in a file of its own. Subclasses define the format; <see cref="StorageModule{T}"/> decides when to
/// load and save it.
/// </summary>
public abstract class LocalStorage
{
    /// <summary>How long the program goes on waiting for files that others have in use: ten seconds in all, however many they are.</summary>
    static TimeSpan patience = TimeSpan.FromSeconds(10);

    /// <summary>The file's name below <see cref="BasePath"/>.</summary>
    public abstract string SavePath { get; }
    public virtual string BasePath => Application.PersistentFolder;
    public string FullPath => Path.Combine(BasePath, SavePath);

    public virtual int SaveFormatVersion => 1;
    public virtual int LoadedFormatVersion => 1;
    public virtual DateTime Timestamp => DateTime.MinValue;

    /// <summary>Whether the device's own backup may include the file.</summary>
    public virtual bool IOSBackupFlag => true;

    /// <summary>True when the file holds something that must be kept. It is then never overwritten while the program runs.</summary>
    public bool IsFileProtected { get; protected set; }

    /// <summary>Whether the storage holds only default values that are not worth a file. Then saving does nothing.</summary>
    public virtual bool IsUntouched => false;

    /// <summary>Whether the file exists and is not empty.</summary>
    protected bool HasFile => SafeFile.ReadText(FullPath) is { Length: > 0 };

    /// <summary>Sets all values to their defaults. Subclasses reset their own content first.</summary>
    public virtual void MakeDefault() => ResetMetaData();

    public virtual void ResetMetaData() { }

    /// <summary>Writes the whole document, using <see cref="SafeFile.Write"/>.</summary>
    public abstract bool Save();

    /// <summary>Reads the document. False when there is nothing readable; the caller then uses the default values.</summary>
    public abstract bool Load();

    public void Delete()
    {
        SafeFile.Delete(FullPath);
        IsFileProtected = false;
    }

    /// <summary>
    /// Reads the document, or uses the default values. An unreadable file is set aside, so that the next save does not destroy it.
    /// </summary>
    /// <returns>False when there was an unreadable file.</returns>
    internal bool LoadOrMakeDefault()
    {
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

    /// <summary>Reads the document. A file in use by another program, such as a backup, is not damaged, so it is tried for a while.</summary>
    bool LoadPatiently()
    {
        const int PAUSE_MILLISECONDS = 50;
        while (true)
        {
            var began = Stopwatch.GetTimestamp();
            try
            {
                SafeFile.FinishTogether(BasePath);
                return Load();
            }
            catch (IOException) when (patience > TimeSpan.Zero)
            {
                Thread.Sleep(PAUSE_MILLISECONDS);
                patience -= Stopwatch.GetElapsedTime(began);
            }
        }
    }
}
