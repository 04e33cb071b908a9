namespace TindralServerEngine;

/// <summary>The types of frames that the server sends to the client.</summary>
public enum MessageTypeSC { BEGIN_, LoginOK, RepairSessionOK, YouAreKicked, GameLogicMessage, Ack, Pong, SwappedOut, SetSessionKey, END_, Count }

/// <summary>Why the server ends a session.</summary>
public enum KickReason
{
    Unknown, SessionRepairFailed, WrongSessionSecret, LoginFailed, ProtocolMismatch, ReplacedByAnotherSocket, ByLogic, UnhandledException,
    ServerShuttingDown, Maintenance, Count,
}

/// <summary>Confirms a new session. To continue it later, the client sends the secret, to the public address if there is one.</summary>
public readonly record struct SC_LoginOK(long SessionId, string SessionSecret, string? PublicIP)
    : ISerializable, IDeserializable<SC_LoginOK>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.LoginOK;
    public static SC_LoginOK Deserialize(BinaryReaderForCpp reader) =>
        new(reader.ReadInt64(), reader.ReadString(), reader.ReadOptionalString());

    public void Serialize(BinaryWriterForCpp writer)
    {
        writer.WriteInt64(SessionId);
        writer.WriteString(SessionSecret);
        writer.WriteOptionalString(PublicIP);
    }
}

/// <summary>Confirms that the session continues on the new socket.</summary>
public readonly record struct SC_RepairSessionOK(long SessionId)
    : ISerializable, IDeserializable<SC_RepairSessionOK>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.RepairSessionOK;
    public static SC_RepairSessionOK Deserialize(BinaryReaderForCpp reader) => new(reader.ReadInt64());
    public void Serialize(BinaryWriterForCpp writer) => writer.WriteInt64(SessionId);
}

/// <summary>Tells the client that the server has ended the session, and why.</summary>
public readonly record struct SC_YouAreKicked(KickReason Reason, Dictionary<string, string> Detail)
    : ISerializable, IDeserializable<SC_YouAreKicked>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.YouAreKicked;
    public static SC_YouAreKicked Deserialize(BinaryReaderForCpp reader) => new((KickReason)reader.ReadInt32(), reader.ReadMap());

    public void Serialize(BinaryWriterForCpp writer)
    {
        writer.WriteInt32((int)Reason);
        writer.WriteMap(Detail);
    }
}

/// <summary>One message of the game to the client. IDs count from 1, separately for each direction.</summary>
public readonly record struct SC_GameLogicMessage(uint MessageId, byte[] Payload)
    : ISerializable, IDeserializable<SC_GameLogicMessage>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.GameLogicMessage;
    public static SC_GameLogicMessage Deserialize(BinaryReaderForCpp reader) =>
        new(reader.ReadUInt32(), reader.ReadRaw(reader.ReadSize()));

    public void Serialize(BinaryWriterForCpp writer)
    {
        writer.WriteUInt32(MessageId);
        writer.WriteSized(Payload);
    }
}

/// <summary>Tells the client that the game message with this ID and all earlier ones have arrived.</summary>
public readonly record struct SC_Ack(uint LastReceivedMessageId) : ISerializable, IDeserializable<SC_Ack>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.Ack;
    public static SC_Ack Deserialize(BinaryReaderForCpp reader) => new(reader.ReadUInt32());
    public void Serialize(BinaryWriterForCpp writer) => writer.WriteUInt32(LastReceivedMessageId);
}

public readonly record struct SC_Pong : ISerializable, IDeserializable<SC_Pong>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.Pong;
    public static SC_Pong Deserialize(BinaryReaderForCpp reader) => new();
    public void Serialize(BinaryWriterForCpp writer) { }
}

/// <summary>Gives the client a text that it sends back whenever it continues the session. It isn't used for encryption.</summary>
public readonly record struct SC_SetSessionKey(string SessionKey)
    : ISerializable, IDeserializable<SC_SetSessionKey>, IHasTypeId<MessageTypeSC>
{
    public MessageTypeSC GetTypeId() => MessageTypeSC.SetSessionKey;
    public static SC_SetSessionKey Deserialize(BinaryReaderForCpp reader) => new(reader.ReadString());
    public void Serialize(BinaryWriterForCpp writer) => writer.WriteString(SessionKey);
}
