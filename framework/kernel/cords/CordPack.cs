using System.Diagnostics.CodeAnalysis;

namespace Quorin;

/// <summary>The running cords, by id and by name. Any thread may use this.</summary>
public sealed class CordPack
{
    public const int DEFAULT_STOP_WAIT_MS = 100;

    readonly Lock lockObj = new();
    readonly Dictionary<int, Cord> idToCord = [];
    readonly Dictionary<string, Cord> nameToCord = [];

    public bool IsInitialized { get; private set; }

    public bool Initialize() => IsInitialized = true;

    /// <summary>Asks all cords to stop and waits up to so many milliseconds for all together. Slower ones end in the background.</summary>
    public void Cleanup(int stopWaitTime = DEFAULT_STOP_WAIT_MS, bool forceAbort = false)
    {
        if (!IsInitialized) return;
        var cords = Snapshot();
        foreach (var cord in cords) Cord.DispatchTo(cord, new Cord.StopCall());
        var end = Environment.TickCount64 + stopWaitTime;
        foreach (var cord in cords)
            if (!cord.Join((int)Math.Max(0, end - Environment.TickCount64)) && forceAbort && cord.IsRunning)
                cord.Abort();
        IsInitialized = false;
    }

    public bool Register(Cord cord)
    {
        lock (lockObj)
        {
            if (cord.Name.IsNullOrEmpty() || nameToCord.TryAdd(cord.Name, cord))
            {
                idToCord[cord.Id] = cord;
                return true;
            }
        }
        EngineConsole.Error("CordPack.Register(): Name already exist. " + cord.Name);
        return false;
    }

    public bool Unregister(Cord cord)
    {
        lock (lockObj)
        {
            if (idToCord.Remove(cord.Id))
            {
                if (!cord.Name.IsNullOrEmpty()) nameToCord.Remove(cord.Name);
                return true;
            }
        }
        EngineConsole.Error($"CordPack.Unregister(): No such Cord: {cord.Id} / {cord.Name}");
        return false;
    }

    public bool TryGet(int id, [NotNullWhen(true)] out Cord? cord)
    {
        lock (lockObj) return idToCord.TryGetValue(id, out cord);
    }

    public bool TryGet(string name, [NotNullWhen(true)] out Cord? cord)
    {
        lock (lockObj) return nameToCord.TryGetValue(name, out cord);
    }

    public string Dump()
    {
        var cords = Snapshot();
        return $"Count: {cords.Length}\n" + string.Concat(cords.Select(cord => $"  Id: {cord.Id}, Name: {cord.Name}, Running: {cord.IsRunning}\n"));
    }

    Cord[] Snapshot()
    {
        lock (lockObj) return [.. idToCord.Values];
    }
}
