namespace Varnok.Protocol;

/// <summary>
/// Writes and reads messages and records, on any thread. The form is positional: the public fields of a class, in the order in
/// which they are declared, are its layout (<see cref="WireLayout"/>). Whatever can't be read throws <see cref="EndOfStreamException"/>.
/// A record or collection inside a collection may come as null, whatever its declaration says.
/// </summary>
public sealed class VarnokSerializeRoutine : ITagSerializeRoutine
{
    VarnokSerializeRoutine() { }

    /// <summary>Registers all messages of the game. <see cref="MessageSerializer.Parse(Type)"/> calls this.</summary>
    public static void Register(MessageSerializer serializer)
    {
        foreach (var type in new VarnokProtocol().TypeToInfo.Keys) serializer.Register(new Serializer(type));
    }

    /// <summary>Writes a whole message, a record or a collection.</summary>
    public static void Serialize(BinaryWriter writer, object value)
    {
        if (value is MessageCore message) Write(writer, message, DispatchKind.Dispatch);
        else WireValue.Of(value.GetType()).Write(writer, value);
    }

    public static void SerializeReq(BinaryWriter writer, RequestBase request) => Write(writer, request, DispatchKind.Request);
    public static void SerializeRep(BinaryWriter writer, RequestBase request) => Write(writer, request, DispatchKind.Reply);

    /// <summary>Reads a whole message, a record or a collection.</summary>
    public static object Deserialize(BinaryReader reader, Type type) =>
        type.IsSubclassOf(typeof(MessageCore)) ? Read(reader, type, DispatchKind.Dispatch) : WireValue.Of(type).Read(reader);

    public static RequestBase DeserializeReq(BinaryReader reader, Type type) => (RequestBase)Read(reader, type, DispatchKind.Request);
    public static RequestBase DeserializeRep(BinaryReader reader, Type type) => (RequestBase)Read(reader, type, DispatchKind.Reply);

    public static T Deserialize<T>(BinaryReader reader) => (T)Deserialize(reader, typeof(T));
    public static T DeserializeReq<T>(BinaryReader reader) where T : RequestBase => (T)DeserializeReq(reader, typeof(T));
    public static T DeserializeRep<T>(BinaryReader reader) where T : RequestBase => (T)DeserializeRep(reader, typeof(T));

    /// <summary>Copies the reply's flags and reply fields to the request. Records and collections are shared, not copied.</summary>
    public static void MergeRequestReply(RequestBase request, RequestBase reply)
    {
        request.FlagValue = reply.FlagValue;
        WireLayout.Of(request.GetType(), DispatchKind.Reply).Copy(reply, request);
    }

    /// <summary>Removes records that arrived as null, so that readers of the reply can rely on its lists.</summary>
    public static void DropAbsentRecords(RequestBase reply) => WireLayout.Of(reply.GetType(), DispatchKind.Reply).DropAbsent(reply);

    static void Write(BinaryWriter writer, MessageCore message, DispatchKind kind)
    {
        writer.Write((uint)message.FlagValue);
        writer.Write(message.Filter is string);
        if (message.Filter is string filter) WireValue.Text.Write(writer, filter);
        WireLayout.Of(message.GetType(), kind).Write(writer, message);
    }

    static MessageCore Read(BinaryReader reader, Type type, DispatchKind kind)
    {
        var message = (MessageCore)Activator.CreateInstance(type)!;
        message.FlagValue = (MessageCore.Flag)reader.ReadUInt32();
        if (reader.ReadBoolean()) message.Filter = WireValue.Text.Read(reader);
        WireLayout.Of(type, kind).ReadInto(reader, message);
        return message;
    }

    sealed class Serializer(Type type) : MessageSerializer.ISerializer
    {
        public Type SupportType => type;

        public void Serialize(BinaryWriter writer, MessageCore msg, DispatchKind kind) => Write(writer, msg, kind);

        public MessageCore? Deserialize(BinaryReader reader, DispatchKind kind)
        {
            // Only requests are sent in two halves.
            if (kind is DispatchKind.Request or DispatchKind.Reply && !type.IsSubclassOf(typeof(RequestBase))) return null;
            try
            {
                return Read(reader, type, kind);
            }
            catch (EndOfStreamException)
            {
                return null;
            }
        }

        public void MergeRequestReply(RequestBase req, RequestBase rep) => VarnokSerializeRoutine.MergeRequestReply(req, rep);
    }
}
