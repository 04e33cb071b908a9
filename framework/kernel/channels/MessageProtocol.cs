namespace Quorin;

/// <summary>
/// The types of messages that may cross a connection, and how they become packets: the type's id, followed by the whole message. A subclass
/// adds its types in its constructor, and then calls <see cref="Finish"/>.
/// </summary>
public class MessageProtocol
{
    readonly Dictionary<int, Entry> idToEntry = [];
    readonly Dictionary<Type, Entry> typeToEntry = [];

    public MessageProtocol()
    {
        Add<Version>(MessageDirection.Both);
        Add<VersionResponse>(MessageDirection.Both);
    }

    /// <param name="Filter">
    /// The filter of the handlers that forward this type; <see cref="Filter.Override"/> stands for the connection's own filter.
    /// </param>
    public sealed record Entry(int Id, Type Type, MessageDirection Direction, object? Filter)
    {
        public bool IsRequest { get; } = Type.IsSubclassOf(typeof(RequestBase));
        public bool IsOverrideFilter => Filter is Quorin.Filter.Override;
    }

    [Serializable]
    public class Version : MessageBase
    {
        /// <summary>The name of the sender's protocol class.</summary>
        public string Id = "";
        public int Hash;
    }

    [Serializable]
    public class VersionResponse : MessageBase
    {
        public bool Accepted;
    }

    public IReadOnlyDictionary<int, Entry> IdToEntry => idToEntry;
    public int Hash { get; private set; }

    /// <summary>Class name and hash of the protocol; empty before <see cref="Finish"/>.</summary>
    public string Id { get; private set; } = "";

    string Name => GetType().Name;

    public static string DumpString(byte[] data) => $"{data.Length}: {string.Concat(data.Select(value => value + " "))}";

    public int Add<T>(MessageDirection dir, object? filter = null) where T : MessageCore => Add(typeof(T), dir, filter);

    /// <summary>Adds a type of messages and returns its id; -1 when it is refused.</summary>
    public int Add(Type type, MessageDirection dir, object? filter = null)
    {
        var refusal = typeToEntry.ContainsKey(type) ? "Already Added"
            : !type.IsDefined(typeof(SerializableAttribute), inherit: false) ? "Message should have [Serializable]" : null;
        if (refusal != null)
        {
            EngineConsole.Error($"MessageProtocol.Add(): {refusal}: {Name} / {type.FullName}");
            return -1;
        }
        var entry = new Entry(idToEntry.Count + 1, type, dir, filter);
        idToEntry.Add(entry.Id, entry);
        typeToEntry.Add(type, entry);
        return entry.Id;
    }

    /// <summary>Computes the hash of all types. Don't change the formula: the far end has to get the same hash.</summary>
    public void Finish()
    {
        var hash = 1;
        foreach (var entry in idToEntry.Values)
        {
            hash %= entry.Id * ((int)entry.Direction + 2);
            foreach (var letter in entry.Type.FullName!) hash = unchecked(hash * letter);
        }
        Hash = hash;
        Id = $"{Name} / {hash}";
    }

    /// <summary>The id of a type; -1 when the protocol does not have it.</summary>
    public int ToId(Type type) => typeToEntry.TryGetValue(type, out var entry) ? entry.Id : -1;
    public Type? ToType(int id) => idToEntry.GetValueOrDefault(id)?.Type;
    public bool IsOverrideFilter(Type type) => typeToEntry.GetValueOrDefault(type) is { IsOverrideFilter: true };

    public Version GetVersionMessage() => new() { Id = Name, Hash = Hash };
    public VersionResponse GetVersionResponseMessage(Version versionMsg) => new() { Accepted = versionMsg.Id == Name && versionMsg.Hash == Hash };

    public bool Equals(MessageProtocol? rhs) => Id.Length > 0 && Id == rhs?.Id;

    /// <summary>Writes a message to a pooled packet; null when the protocol lacks its type or it can't be serialized.</summary>
    public Packet? ToPacket(MessageCore msg)
    {
        var id = ToId(msg.GetType());
        if (id < 1) return null;
        var packet = GameSystem.PacketPool.Spawn();
        packet.Writer.Write(id);
        if (GameSystem.MessageSerializer.Serialize(packet.Writer, msg)) return packet;
        GameSystem.PacketPool.Despawn(packet);
        return null;
    }

    public MessageCore? ToMessage(Packet packet)
    {
        var id = packet.Reader.GetLengthLeft() < sizeof(int) ? 0 : packet.Reader.ReadInt32();
        if (ToType(id) is not { } type)
        {
            EngineConsole.Error("MessageProtocol.ToMessage(): InvalidTypeId: " + id);
            return null;
        }
        var msg = GameSystem.MessageSerializer.Deserialize(packet.Reader, type);
        if (msg == null) EngineConsole.Error($"MessageProtocol.ToMessage(): Deserialize failed: {id} / {packet.Length}");
        return msg;
    }
}
