using System.Collections.Concurrent;
using System.Reflection;

namespace Quorin;

/// <summary>
/// Turns messages into bytes and back, by functions of the routine classes (<see cref="ITagSerializeRoutine"/>). A request can be written
/// in halves: only what it asks on the way out, only what was answered on the way back.
/// </summary>
public sealed class MessageSerializer
{
    readonly ConcurrentDictionary<Type, ISerializer> typeToSerializer = [];

    public int TypeCount => typeToSerializer.Count;

    public void Initialize() => typeToSerializer.Clear();
    public void Cleanup() => typeToSerializer.Clear();

    public void Parse<T>() => Parse(typeof(T));

    /// <summary>
    /// Registers the static functions of a routine class, which are found by their names and message classes: "Serialize", "SerializeReq",
    /// "SerializeRep", "Deserialize", "DeserializeReq", "DeserializeRep" and "MergeRequestReply". A message class keeps the first routine
    /// that it gets. A routine class for many messages can have a "Register(MessageSerializer)" instead, and register its serializers
    /// itself.
    /// </summary>
    public void Parse(Type routine)
    {
        if (routine.GetMethod(nameof(Register), BindingFlags.Static | BindingFlags.Public, [typeof(MessageSerializer)]) is { } register)
        {
            register.Invoke(null, [this]);
            return;
        }
        var functions = new Dictionary<Type, Dictionary<string, MethodInfo>>();
        foreach (var method in routine.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic))
        {
            if (method.GetParameters() is not [_, var second, ..] || !second.ParameterType.IsSubclassOf(typeof(MessageCore))) continue;
            if (!functions.TryGetValue(second.ParameterType, out var byName)) functions[second.ParameterType] = byName = [];
            byName[method.Name] = method;
        }
        foreach (var (message, byName) in functions)
        {
            if (!byName.ContainsKey("Serialize")) continue;
            if (byName.ContainsKey("Deserialize"))
                Register((ISerializer)Activator.CreateInstance(typeof(Serializer<>).MakeGenericType(message), byName)!);
            else
                LogSystem.Warning("MessageSerializer.Parse(): Can't find Deserializer for: " + message.FullName);
        }
    }

    /// <summary>Registers a serializer, unless its message class already has one.</summary>
    public void Register(ISerializer serializer) => typeToSerializer.TryAdd(serializer.SupportType, serializer);

    public bool IsSupported(Type type) => typeToSerializer.ContainsKey(type);

    public ISerializer? GetSerializer(Type type)
    {
        if (typeToSerializer.TryGetValue(type, out var serializer)) return serializer;
        LogSystem.Error("MessageSerializer.GetSerializer(): No such type: " + type.FullName);
        return null;
    }

    public bool Serialize(BinaryWriter writer, MessageCore msg) => Write(writer, msg, DispatchKind.Dispatch);
    public bool SerializeReq(BinaryWriter writer, RequestBase req) => Write(writer, req, DispatchKind.Request);
    public bool SerializeRep(BinaryWriter writer, RequestBase req) => Write(writer, req, DispatchKind.Reply);

    /// <summary>Writes the part of the message that was last sent: all of it, only the request or only the reply.</summary>
    public bool SerializeProperly(BinaryWriter writer, MessageCore msg) => Write(writer, msg, msg.FlagKind);

    /// <summary>Reads a message; null when its type is unknown or the data is not valid.</summary>
    public MessageCore? Deserialize(BinaryReader reader, Type type) => Read(reader, type, DispatchKind.Dispatch);
    public RequestBase? DeserializeReq(BinaryReader reader, Type type) => (RequestBase?)Read(reader, type, DispatchKind.Request);
    public RequestBase? DeserializeRep(BinaryReader reader, Type type) => (RequestBase?)Read(reader, type, DispatchKind.Reply);

    public T? Deserialize<T>(BinaryReader reader) where T : MessageCore => (T?)Deserialize(reader, typeof(T));
    public T? DeserializeReq<T>(BinaryReader reader) where T : RequestBase => (T?)DeserializeReq(reader, typeof(T));
    public T? DeserializeRep<T>(BinaryReader reader) where T : RequestBase => (T?)DeserializeRep(reader, typeof(T));

    /// <summary>Reads a message or one half of a request; the flags at the beginning tell which.</summary>
    public MessageCore? DeserializeProperly(BinaryReader reader, Type type)
    {
        if (reader.BaseStream.Length - reader.BaseStream.Position < sizeof(uint)) return null;
        var kind = MessageCore.ExtractFlagKind(reader.ReadUInt32());
        reader.BaseStream.Position -= sizeof(uint);
        return Read(reader, type, kind);
    }

    /// <summary>Copies the reply's part into the request that was sent.</summary>
    public void MergeRequestReply(RequestBase req, RequestBase rep) => GetSerializer(req.GetType())?.MergeRequestReply(req, rep);

    bool Write(BinaryWriter writer, MessageCore msg, DispatchKind kind)
    {
        if (GetSerializer(msg.GetType()) is not { } serializer) return false;
        serializer.Serialize(writer, msg, kind);
        return true;
    }

    MessageCore? Read(BinaryReader reader, Type type, DispatchKind kind) => GetSerializer(type)?.Deserialize(reader, kind);

    /// <summary>Writes and reads one message class. The kind selects the whole message, only the request or only the reply.</summary>
    public interface ISerializer
    {
        Type SupportType { get; }

        void Serialize(BinaryWriter writer, MessageCore msg, DispatchKind kind);
        MessageCore? Deserialize(BinaryReader reader, DispatchKind kind);
        void MergeRequestReply(RequestBase req, RequestBase rep);
    }

    sealed class Serializer<T>(Dictionary<string, MethodInfo> functions) : ISerializer where T : MessageCore
    {
        readonly Action<BinaryWriter, T>? serialize = Bind<Action<BinaryWriter, T>>(functions, "Serialize");
        readonly Action<BinaryWriter, T>? serializeReq = Bind<Action<BinaryWriter, T>>(functions, "SerializeReq");
        readonly Action<BinaryWriter, T>? serializeRep = Bind<Action<BinaryWriter, T>>(functions, "SerializeRep");
        readonly Func<BinaryReader, T?, MessageCore>? deserialize = Bind<Func<BinaryReader, T?, MessageCore>>(functions, "Deserialize");
        readonly Func<BinaryReader, T?, MessageCore>? deserializeReq = Bind<Func<BinaryReader, T?, MessageCore>>(functions, "DeserializeReq");
        readonly Func<BinaryReader, T?, MessageCore>? deserializeRep = Bind<Func<BinaryReader, T?, MessageCore>>(functions, "DeserializeRep");
        readonly Action<T, T>? merge = Bind<Action<T, T>>(functions, "MergeRequestReply");

        public Type SupportType => typeof(T);

        public void Serialize(BinaryWriter writer, MessageCore msg, DispatchKind kind)
        {
            var function = kind switch
            {
                DispatchKind.Request => serializeReq,
                DispatchKind.Reply => serializeRep,
                _ => serialize,
            };
            if (function == null) throw new InvalidOperationException($"No routine writes the {kind} half of {typeof(T).FullName}");
            function(writer, (T)msg);
        }

        /// <summary>Reads a message; null when that fails, because data from outside may be anything.</summary>
        public MessageCore? Deserialize(BinaryReader reader, DispatchKind kind)
        {
            var function = kind switch
            {
                DispatchKind.Request => deserializeReq,
                DispatchKind.Reply => deserializeRep,
                _ => deserialize,
            };
            try
            {
                return function?.Invoke(reader, null);
            }
            catch (Exception)
            {
                return null;
            }
        }

        public void MergeRequestReply(RequestBase req, RequestBase rep)
        {
            if (merge == null) throw new InvalidOperationException("No routine merges replies of " + typeof(T).FullName);
            merge((T)(MessageCore)req, (T)(MessageCore)rep);
        }

        static TDelegate? Bind<TDelegate>(Dictionary<string, MethodInfo> functions, string name) where TDelegate : Delegate =>
            functions.GetValueOrDefault(name)?.CreateDelegate<TDelegate>();
    }
}
