namespace Quorin;

/// <summary>Writes and reads the two messages of the version check, which every <see cref="MessageProtocol"/> has.</summary>
static class MessageProtocolRoutine
{
    public static void Serialize(BinaryWriter writer, MessageProtocol.Version msg)
    {
        writer.WriteHead(msg).WriteLengthCheckedString(msg.Id);
        writer.Write(msg.Hash);
    }

    public static MessageCore Deserialize(BinaryReader reader, MessageProtocol.Version? _) =>
        reader.ReadHead().Of(new MessageProtocol.Version { Id = reader.ReadLengthCheckedString(), Hash = reader.ReadInt32() });

    public static void Serialize(BinaryWriter writer, MessageProtocol.VersionResponse msg) => writer.WriteHead(msg).Write(msg.Accepted);

    public static MessageCore Deserialize(BinaryReader reader, MessageProtocol.VersionResponse? _) =>
        reader.ReadHead().Of(new MessageProtocol.VersionResponse { Accepted = reader.ReadBoolean() });
}
