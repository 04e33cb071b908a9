using System.Text;
using Newtonsoft.Json;

namespace Varnok.Model;

/// <summary>A save file of the game: one JSON document of "Meta" and "Body". Subclasses write and read the body.</summary>
public abstract class LocalJsonStorage : LocalStorage
{
    /// <summary>The program's exit code when a save comes from a newer version.</summary>
    public const int NEWER_SAVE_EXIT = 4;

    /// <summary>The document with default values, to notice whether anything has changed since.</summary>
    string? untouchedDefaults;

    public Meta MetaData { get; } = new();
    public bool UseIndentedFormat { get; set; }
    public override int LoadedFormatVersion => MetaData.Version;
    public override DateTime Timestamp => MetaData.Timestamp;

    /// <summary>Whether the save only holds defaults. These are never written, as they would replace the server's older copy.</summary>
    public override bool IsUntouched => MetaData.Timestamp == default && ToJson() == untouchedDefaults && !HasFile;

    public class Meta
    {
        /// <summary>Whether the last load could read the information in this object.</summary>
        public bool Valid;
        public int Version;

        /// <summary>When the file was written, on the device's clock. Defaults have the earliest date, so other copies are newer.</summary>
        public DateTime Timestamp;
    }

    public sealed override void MakeDefault()
    {
        base.MakeDefault();
        SetDefaults();
        untouchedDefaults = ToJson();
    }

    public override void ResetMetaData() => (MetaData.Valid, MetaData.Version, MetaData.Timestamp) = (false, SaveFormatVersion, default);

    /// <summary>Changes a save without the player. If it only held defaults, it still counts as untouched afterwards.</summary>
    public static void Correct<T>(Action correction) where T : LocalJsonStorage, new()
    {
        var storage = GameSystem.FindModule<StorageModule<T>>()?.Storage;
        var isUntouched = storage is { IsUntouched: true };
        correction();
        if (isUntouched) storage!.untouchedDefaults = storage.ToJson();
    }

    /// <summary>Makes the next timestamp later than this one, because the save has taken over content from a copy of that time.</summary>
    public void ComeAfter(DateTime timestamp)
    {
        if (timestamp > MetaData.Timestamp) MetaData.Timestamp = timestamp;
    }

    public override bool Save()
    {
        MetaData.Version = SaveFormatVersion;
        // The copy with the later timestamp wins, here or on the server, so timestamps grow even when the clock goes back.
        MetaData.Timestamp = new(Math.Clamp(MetaData.Timestamp.Ticks + 1, Time.LocalNow.Ticks, DateTime.MaxValue.Ticks));
        SafeFile.Write(FullPath, Encoding.UTF8.GetBytes(ToJson()));
        if (!IOSBackupFlag) IOSDeviceEx.SetNoBackupFlag(FullPath);
        return true;
    }

    public override bool Load()
    {
        ResetMetaData();
        return SafeFile.ReadText(FullPath) is { Length: > 0 } text && Read(text);
    }

    /// <summary>Sets the content of a new game.</summary>
    protected abstract void SetDefaults();

    /// <summary>Writes the members of the body.</summary>
    protected abstract void Serialize(JsonWriter writer);

    /// <summary>Reads the members of the body. If anything is left over, the file counts as unreadable.</summary>
    protected abstract void Deserialize(JsonReader reader);

    /// <summary>Called after a successful load, to tidy up the values.</summary>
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
            if (MetaData.Version < 1) throw new JsonException($"There never was a version {MetaData.Version}");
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

    /// <summary>Ends the game because the save comes from a newer version. The file isn't damaged, so it stays as it is.</summary>
    bool LeaveToNewerGame()
    {
        EngineConsole.Error($"{FullPath} was saved by a newer version of the game. It stays as it is, and the game ends.");
        IsFileProtected = true;
        Application.Quit(NEWER_SAVE_EXIT);
        return false;
    }
}
