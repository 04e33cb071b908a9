namespace Quorin;

/// <summary>Reuses packets, so that sending and receiving allocates nothing. Any thread may use it.</summary>
public sealed class PacketPool
{
    public const int DEFAULT_CAPACITY = 0;
    public const int DEFAULT_PACKET_CAPACITY = Packet.DEFAULT_CAPACITY;

    /// <summary>A packet with a larger capacity than this, in bytes, is not kept.</summary>
    public const int UNPOOLABLE_SIZE = 8192;

    readonly Lock lockObj = new();
    readonly List<Packet> freePackets = [];
    readonly HashSet<Packet> usedPackets = [];

    public PacketPool(int defaultCapacity = DEFAULT_CAPACITY) => Reserve(defaultCapacity);

    public int FreeCount => freePackets.Count;
    public int UsedCount => usedPackets.Count;
    public int TotalCount => FreeCount + UsedCount;
    public long FreeByteSize => SizeOf(freePackets);
    public long UsedByteSize => SizeOf(usedPackets);

    public void Reserve(int count)
    {
        lock (lockObj)
            while (freePackets.Count < count)
                freePackets.Add(new Packet(DEFAULT_PACKET_CAPACITY));
    }

    /// <summary>Takes an empty packet with at least this capacity in bytes.</summary>
    public Packet Spawn(int capacity = DEFAULT_PACKET_CAPACITY)
    {
        if (capacity > UNPOOLABLE_SIZE) return new Packet(capacity);
        lock (lockObj)
        {
            var packet = TakeBestFit(capacity) ?? new Packet(capacity);
            usedPackets.Add(packet);
            return packet;
        }
    }

    public void Despawn(Packet packet)
    {
        lock (lockObj) TakeBack(packet);
    }

    /// <summary>Returns all packets to the pool and empties the list.</summary>
    public void Despawn(List<Packet> packets)
    {
        lock (lockObj)
            foreach (var packet in packets)
                TakeBack(packet);
        packets.Clear();
    }

    public void Clear()
    {
        lock (lockObj)
        {
            freePackets.Clear();
            usedPackets.Clear();
        }
    }

    /// <summary>The free packet with the smallest capacity, which stays in the pool; null when there is none.</summary>
    public Packet? FindMinimumPacket()
    {
        lock (lockObj) return freePackets.MinBy(packet => packet.Capacity);
    }

    Packet? TakeBestFit(int capacity)
    {
        var best = -1;
        for (var i = 0; i < freePackets.Count; i++)
            if (freePackets[i].Capacity >= capacity && (best < 0 || freePackets[i].Capacity < freePackets[best].Capacity))
                best = i;
        if (best < 0) return null;
        var packet = freePackets[best];
        freePackets[best] = freePackets[^1];
        freePackets.RemoveAt(freePackets.Count - 1);
        return packet;
    }

    void TakeBack(Packet packet)
    {
        var wasLent = usedPackets.Remove(packet);
        if (!packet.Memory.CanRead || packet.Capacity > UNPOOLABLE_SIZE) packet.Close();
        else if (!wasLent) EngineConsole.Error("PacketPool.Despawn(): The packet is not from this pool");
        else
        {
            packet.Reset();
            freePackets.Add(packet);
        }
    }

    long SizeOf(IEnumerable<Packet> packets)
    {
        lock (lockObj) return packets.Sum(packet => packet.Capacity);
    }
}
