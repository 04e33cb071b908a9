namespace Quorin;

/// <summary>What a message begins with on a channel, ahead of its own fields.</summary>
public readonly record struct MessageHead(MessageCore.Flag FlagValue, object? Filter)
{
    public T Of<T>(T msg) where T : MessageCore
    {
        msg.FlagValue = FlagValue;
        msg.Filter = Filter;
        return msg;
    }
}

/// <summary>For the routines of a protocol: each function writes or reads the head first.</summary>
public static class MessageHeadExtMethod
{
    /// <summary>Gives the writer back, for the fields.</summary>
    public static BinaryWriter WriteHead(this BinaryWriter writer, MessageCore msg)
    {
        writer.Write((uint)msg.FlagValue);
        SerializeHelper.WriteFilter(writer, msg.Filter);
        return writer;
    }

    /// <summary>The fields come next: <c>reader.ReadHead().Of(new Trade { Price = reader.ReadInt32() })</c>.</summary>
    public static MessageHead ReadHead(this BinaryReader reader) =>
        new((MessageCore.Flag)reader.ReadUInt32(), SerializeHelper.ReadFilter(reader));
}
