namespace Quorin;

/// <summary>Writes and reads the two messages that every <see cref="MessageProtocol"/> begins with.</summary>
static class MessageProtocolRoutine
{
    public static void Serialize(BinaryWriter writer, MessageProtocol.Version msg)
    {
        writer.Write((uint)msg.FlagValue);
        writer.WriteLengthCheckedString(msg.Id);
        writer.Write(msg.Hash);
    }

    public static void Serialize(BinaryWriter writer, MessageProtocol.VersionResponse msg)
    {
        writer.Write((uint)msg.FlagValue);
        writer.Write(msg.Accepted);
    }

    public static MessageCore Deserialize(BinaryReader reader, MessageProtocol.Version? _) => new MessageProtocol.Version
    {
        FlagValue = (MessageCore.Flag)reader.ReadUInt32(), Id = reader.ReadLengthCheckedString(), Hash = reader.ReadInt32(),
    };

    public static MessageCore Deserialize(BinaryReader reader, MessageProtocol.VersionResponse? _) =>
        new MessageProtocol.VersionResponse { FlagValue = (MessageCore.Flag)reader.ReadUInt32(), Accepted = reader.ReadBoolean() };
}
