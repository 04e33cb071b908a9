namespace Quorin;

/// <summary>What every message on a channel begins with, before its own fields.</summary>
public readonly record struct MessageHead(MessageCore.Flag FlagValue, object? Filter)
{
    public T Of<T>(T msg) where T : MessageCore
    {
        msg.FlagValue = FlagValue;
        msg.Filter = Filter;
        return msg;
    }
}

/// <summary>Writes and reads message heads. Each function of a protocol's routine class does that first.</summary>
public static class MessageHeadExtMethod
{
    /// <summary>Writes a message's head and returns the writer, for the message's fields.</summary>
    public static BinaryWriter WriteHead(this BinaryWriter writer, MessageCore msg)
    {
        writer.Write((uint)msg.FlagValue);
        SerializeHelper.WriteFilter(writer, msg.Filter);
        return writer;
    }

    /// <summary>Reads a head. The fields come next: <c>reader.ReadHead().Of(new Trade { Price = reader.ReadInt32() })</c>.</summary>
    public static MessageHead ReadHead(this BinaryReader reader) =>
        new((MessageCore.Flag)reader.ReadUInt32(), SerializeHelper.ReadFilter(reader));
}
