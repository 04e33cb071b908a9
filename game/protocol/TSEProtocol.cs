namespace Varnok.Protocol;

/// <summary>Lists the messages that travel over the network, with the id and the direction of each type. Any thread may read it.</summary>
public abstract class TSEProtocol : ITagProtocol
{
    // Keys and values in the details of a login or a kick.
    public const string RESULT_KEY = "Result";
    public const string RESULT_GAMETYPE_INVALID = "GameTypeInvalid";
    public const string RESULT_PROTOCOL_VERSION_LOW = "ProtocolVersionLow";
    public const string RESULT_PROTOCOL_VERSION_HIGH = "ProtocolVersionHigh";
    public const string OUTPUT_KEY = "Output";
    public const string CLIENT_PROTOCOL_VERSION_KEY = "ClientProtocolVersion";
    public const string SERVER_PROTOCOL_VERSION_KEY = "ServerProtocolVersion";

    /// <summary>A payload of this one byte says that the server is ready for requests.</summary>
    public const byte TSE_LOGIN_COMPLETED = 0x42;

    public static readonly byte[] LoginCompletedBytes = [TSE_LOGIN_COMPLETED];

    readonly OrderedDictionary<Type, MessageInfo> typeToInfo = [];
    readonly Dictionary<int, Type> idToType = [];

    public sealed record MessageInfo(Type Type, MessageDirection Direction, int Id, int FieldSig);

    public abstract string GameName { get; }
    public abstract string Version { get; }

    public IReadOnlyDictionary<Type, MessageInfo> TypeToInfo => typeToInfo;
    public IReadOnlyDictionary<int, Type> IdToType => idToType;

    public Type? ToType(int id) => idToType.GetValueOrDefault(id);

    /// <summary>Returns the id of a type; 0 if it isn't in the table.</summary>
    public int ToId(Type type) => TypeToInfo.GetValueOrDefault(type)?.Id ?? 0;

    public MessageDirection ToDirection(Type type) => TypeToInfo.GetValueOrDefault(type)?.Direction ?? MessageDirection.None;

    public bool IsValid(Type type) => typeToInfo.ContainsKey(type);

    /// <summary>Returns "id,signature,id,signature…", by which the other end checks that both mean the same fields.</summary>
    public string FieldSignatures() =>
        string.Join(',', typeToInfo.Values.Select(info => FormattableString.Invariant($"{info.Id},{info.FieldSig}")));

    /// <summary>Whether the other end's signatures match. Skips unknown ids. Any other text than pairs fails with the id 0.</summary>
    public bool CheckFieldSignatures(string text, out int mismatchId)
    {
        mismatchId = 0;
        var pieces = text.Split(',');
        if (pieces.Length % 2 != 0) return false;
        for (var i = 0; i < pieces.Length; i += 2)
        {
            if (!int.TryParse(pieces[i], out var id) || !int.TryParse(pieces[i + 1], out var signature)) return false;
            if (ToType(id) is not { } type || typeToInfo[type].FieldSig == signature) continue;
            mismatchId = id;
            return false;
        }
        return true;
    }

    /// <summary>Adds a message. On the network, its id and signature are the same bits read as signed numbers.</summary>
    protected void Add(Type type, MessageDirection direction, uint id, uint signature)
    {
        typeToInfo.Add(type, new MessageInfo(type, direction, (int)id, (int)signature));
        idToType.Add((int)id, type);
    }
}
