namespace Varnok.Model;

/// <summary>
/// Makes sure that only one running game writes a folder of saves: of two games, the one closed last would overwrite everything with its
/// old state. The system releases the lock however the game ends.
/// </summary>
public sealed class SaveLock : IDisposable
{
    readonly FileStream? file;

    SaveLock(FileStream? file) => this.file = file;

    /// <summary>Takes the lock. Returns null when another game has it.</summary>
    public static SaveLock? TryTake(string folder)
    {
        var path = Path.Combine(folder, "lock");
        try
        {
            // The folder must be private, because any other user who can open the file could lock the player out.
            PrivateFolder.Make(folder);
            // The file is only opened for reading, because a folder that can't be written mustn't look like one that another game holds.
            return new(new FileStream(path, FileMode.OpenOrCreate, FileAccess.Read, FileShare.None));
        }
        catch (IOException) when (File.Exists(path))
        {
            return null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            EngineConsole.Error($"Nothing will be saved: {e.Message}");
            return new(null);
        }
    }

    public void Dispose() => file?.Dispose();
}
