using System.Text;
using Newtonsoft.Json;

namespace Varnok.Model;

/// <summary>A save file of the game: one JSON document of "Meta" and "Body". Subclasses write and read the body.</summary>
public abstract class LocalJsonStorage : LocalStorage
{
    /// <summary>How the program ends when a save is newer than it.</summary>
    public const int NEWER_SAVE_EXIT = 4;

    /// <summary>The document as it was when the defaults were taken.</summary>
    string? untouchedDefaults;

    public Meta MetaData { get; } = new();
    public bool UseIndentedFormat { get; set; }
    public override int LoadedFormatVersion => MetaData.Version;
    public override DateTime Timestamp => MetaData.Timestamp;

    /// <summary>Saved defaults would look newer than the player's copy on the server, and replace it.</summary>
    public override bool IsUntouched => MetaData.Timestamp == default && !HasFile && ToJson() == untouchedDefaults;

    public class Meta
    {
        /// <summary>The last load found it whole.</summary>
        public bool Valid;
        public int Version;

        /// <summary>When the file was written, on the device's own clock; the minimum for defaults, so that every copy elsewhere is newer.</summary>
        public DateTime Timestamp;
    }

    public sealed override void MakeDefault()
    {
        base.MakeDefault();
        SetDefaults();
        untouchedDefaults = ToJson();
    }

    public override void ResetMetaData() => (MetaData.Valid, MetaData.Version, MetaData.Timestamp) = (false, SaveFormatVersion, default);

    /// <summary>Makes changes that are the game's own, not the player's: untouched defaults stay untouched.</summary>
    public static void Correct<T>(Action correction) where T : LocalJsonStorage, new()
    {
        var storage = GameSystem.FindModule<StorageModule<T>>()?.Storage;
        var isUntouched = storage is { IsUntouched: true };
        correction();
        if (isUntouched) storage!.untouchedDefaults = storage.ToJson();
    }

    /// <summary>It has taken content that was saved elsewhere at that time: its next stamp will be later.</summary>
    public void ComeAfter(DateTime timestamp)
    {
        if (timestamp > MetaData.Timestamp) MetaData.Timestamp = timestamp;
    }

    public override bool Save()
    {
        MetaData.Version = SaveFormatVersion;
        // The later stamp wins against the server's copy, so stamps grow even when the clock goes back.
        MetaData.Timestamp = new(Math.Clamp(MetaData.Timestamp.Ticks + 1, Time.LocalNow.Ticks, DateTime.MaxValue.Ticks));
        SafeFile.Write(FullPath, Encoding.UTF8.GetBytes(ToJson()));
        if (!IOSBackupFlag) IOSDeviceEx.SetNoBackupFlag(FullPath);
        return true;
    }

    public override bool Load()
    {
        ResetMetaData();
        return HasFile && Read(File.ReadAllText(FullPath));
    }

    /// <summary>Sets the content of a new game.</summary>
    protected abstract void SetDefaults();

    /// <summary>Writes the members of the body.</summary>
    protected abstract void Serialize(JsonWriter writer);

    /// <summary>Reads the members of the body; whatever it leaves over makes the file unreadable.</summary>
    protected abstract void Deserialize(JsonReader reader);

    /// <summary>Comes after a successful load.</summary>
    protected virtual void Validate() { }

    internal string ToJson()
    {
        var text = new StringWriter();
        using var writer = new JsonTextWriter(text) { Formatting = UseIndentedFormat ? Formatting.Indented : Formatting.None };
        writer.StartObject();
        writer.ObjectProperty("Meta", MetaData, meta =>
        {
            writer.Property("Version", meta.Version);
            writer.Property("Timestamp", meta.Timestamp.ToBinary());
        });
        writer.ObjectProperty("Body", writer, Serialize);
        writer.EndObject();
        return text.ToString();
    }

    bool Read(string text)
    {
        using var reader = new JsonTextReader(new StringReader(text));
        try
        {
            reader.Read();
            reader.StartObject();
            reader.PropertyName("Meta");
            if (!ReadMeta(reader)) return false;
            if (MetaData.Version != SaveFormatVersion) throw new JsonException($"There never was a version {MetaData.Version}");
            reader.StartObjectProperty("Body");
            Deserialize(reader);
            reader.EndObject();
            reader.EndObject();
            Validate();
            return true;
        }
        catch (Exception e) when (MetaData.Valid)
        {
            EngineConsole.Error($"LocalJsonStorage.Load(): Parsing failed. loading stopped: {GetType().Name}{Environment.NewLine}{e.Message}");
            return false;
        }
        catch (JsonException)
        {
            EngineConsole.Warning("LocalJsonStorage.Load(): Parsing failed. Default value loaded: " + GetType().Name);
            return false;
        }
    }

    bool ReadMeta(JsonReader reader)
    {
        try
        {
            reader.StartObject();
            reader.Property("Version", out MetaData.Version);
            if (MetaData.Version > SaveFormatVersion) return LeaveToNewerGame();
            reader.PropertyFromLong("Timestamp", out MetaData.Timestamp);
            reader.EndObject();
            MetaData.Valid = true;
        }
        catch (Exception e) when (e is JsonException or ArgumentException)
        {
            EngineConsole.Error("LocalJsonStorage.DeserializeMeta(): " + e.Message);
        }
        return MetaData.Valid;
    }

    /// <summary>A newer save is no damage: the player only started the wrong program.</summary>
    bool LeaveToNewerGame()
    {
        EngineConsole.Error($"{FullPath} was saved by a newer version of the game. It stays as it is, and the game ends.");
        IsFileProtected = true;
        Application.Quit(NEWER_SAVE_EXIT);
        return false;
    }
}
