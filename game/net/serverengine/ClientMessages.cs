namespace TindralServerEngine;

/// <summary>The types of frames that the client sends to the server.</summary>
public enum MessageTypeCS { BEGIN_, Login, RepairSession, GameLogicMessage, Ack, DebugCommand, Ping, END_, Count }

/// <summary>Opens a new session; the first frame on a socket.</summary>
public readonly record struct CS_Login(int ProtocolVersion, string GameName, Dictionary<string, string> LoginParameters)
    : ISerializable, IDeserializable<CS_Login>, IHasTypeId<MessageTypeCS>
{
    /// <summary>The version of the frames and control messages; the game's own messages have another.</summary>
    public const int TRANSPORT_VERSION = 0x20000001;

    public MessageTypeCS GetTypeId() => MessageTypeCS.Login;
    public static CS_Login Deserialize(BinaryReaderForCpp reader) => new(reader.ReadInt32(), reader.ReadString(), reader.ReadMap());

    public void Serialize(BinaryWriterForCpp writer)
    {
        writer.WriteInt32(ProtocolVersion);
        writer.WriteString(GameName);
        writer.WriteMap(LoginParameters);
    }
}

/// <summary>Continues a session whose socket was lost; the first frame on the new socket.</summary>
public readonly record struct CS_RepairSession(long SessionId, string SessionSecret, string? SessionKey)
    : ISerializable, IDeserializable<CS_RepairSession>, IHasTypeId<MessageTypeCS>
{
    public MessageTypeCS GetTypeId() => MessageTypeCS.RepairSession;
    public static CS_RepairSession Deserialize(BinaryReaderForCpp reader) =>
        new(reader.ReadInt64(), reader.ReadString(), reader.ReadOptionalString());

    public void Serialize(BinaryWriterForCpp writer)
    {
        writer.WriteInt64(SessionId);
        writer.WriteString(SessionSecret);
        writer.WriteOptionalString(SessionKey);
    }
}

/// <summary>One message of the game to the server. IDs count from 1, separately for each direction.</summary>
public readonly record struct CS_GameLogicMessage(uint MessageId, byte[] Payload)
    : ISerializable, IDeserializable<CS_GameLogicMessage>, IHasTypeId<MessageTypeCS>
{
    public MessageTypeCS GetTypeId() => MessageTypeCS.GameLogicMessage;
    public static CS_GameLogicMessage Deserialize(BinaryReaderForCpp reader) =>
        new(reader.ReadUInt32(), reader.ReadRaw(reader.ReadSize()));

    public void Serialize(BinaryWriterForCpp writer)
    {
        writer.WriteUInt32(MessageId);
        writer.WriteSized(Payload);
    }
}

/// <summary>Tells the server that the game message with this ID and all earlier ones have arrived.</summary>
public readonly record struct CS_Ack(uint LastReceivedMessageId) : ISerializable, IDeserializable<CS_Ack>, IHasTypeId<MessageTypeCS>
{
    public MessageTypeCS GetTypeId() => MessageTypeCS.Ack;
    public static CS_Ack Deserialize(BinaryReaderForCpp reader) => new(reader.ReadUInt32());
    public void Serialize(BinaryWriterForCpp writer) => writer.WriteUInt32(LastReceivedMessageId);
}

/// <summary>Shows the server that the client is still there, and asks for a <see cref="SC_Pong"/>.</summary>
public readonly record struct CS_Ping : ISerializable, IDeserializable<CS_Ping>, IHasTypeId<MessageTypeCS>
{
    public MessageTypeCS GetTypeId() => MessageTypeCS.Ping;
    public static CS_Ping Deserialize(BinaryReaderForCpp reader) => new();
    public void Serialize(BinaryWriterForCpp writer) { }
}
