namespace Varnok.Model;

/// <summary>
/// Held by the one running game that may write a folder of saves: of two, the one closed last would write its old state over
/// everything. The system lets go of it however the game ends.
/// </summary>
public sealed class SaveLock : IDisposable
{
    readonly FileStream? file;

    SaveLock(FileStream? file) => this.file = file;

    /// <summary>None when another game has it.</summary>
    public static SaveLock? TryTake(string folder)
    {
        var path = Path.Combine(folder, "lock");
        try
        {
            // Any other user of the machine who can open the file could keep the player out.
            PrivateFolder.Make(folder);
            // For reading: a folder that cannot be written must not look like one that another game holds.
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
