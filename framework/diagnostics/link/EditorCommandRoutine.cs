using static Quorin.DevCommandManager;

namespace Quorin;

/// <summary>
/// Writes and reads the messages of <see cref="EditorCommandProtocol"/>. The data may be malicious, so no count may exceed the bytes that
/// are left, and a type is only a number for one of the four that commands can take, never a name.
/// </summary>
static class EditorCommandRoutine
{
    public static void Serialize(BinaryWriter writer, MessageLogOutput.Log msg)
    {
        writer.WriteHead(msg).Write((byte)msg.Source);
        writer.Write((byte)msg.Level);
        writer.Write(msg.Timestamp);
        writer.WriteTexts(msg.Channel, msg.Message, msg.StackTrace);
    }

    public static MessageCore Deserialize(BinaryReader reader, MessageLogOutput.Log? _) => reader.ReadHead().Of(new MessageLogOutput.Log
    {
        Source = (LogSource)reader.ReadByte(), Level = (LogLevel)reader.ReadByte(), Timestamp = reader.ReadDateTime(),
        Channel = Text(reader), Message = Text(reader), StackTrace = Text(reader),
    });

    public static void Serialize(BinaryWriter writer, Watcher.VariablesListed msg) =>
        writer.WriteHead(msg).WriteList(msg.VarList, writer.WriteLengthCheckedString);
    public static MessageCore Deserialize(BinaryReader reader, Watcher.VariablesListed? _) =>
        reader.ReadHead().Of(new Watcher.VariablesListed { VarList = reader.ReadList(Text) });

    public static void Serialize(BinaryWriter writer, Watcher.VariableEdited msg) =>
        writer.WriteHead(msg).WriteTexts(msg.SerializedVariable);
    public static MessageCore Deserialize(BinaryReader reader, Watcher.VariableEdited? _) =>
        reader.ReadHead().Of(new Watcher.VariableEdited { SerializedVariable = Text(reader) });

    public static void Serialize(BinaryWriter writer, Watcher.ExecuteCommandLine msg) => writer.WriteHead(msg).WriteTexts(msg.Command);
    public static MessageCore Deserialize(BinaryReader reader, Watcher.ExecuteCommandLine? _) =>
        reader.ReadHead().Of(new Watcher.ExecuteCommandLine { Command = Text(reader) });

    public static void Serialize(BinaryWriter writer, Watcher.Reporting msg)
    {
        writer.WriteHead(msg).Write(msg.FrameNumber);
        writer.WriteList(msg.Variables, variable =>
        {
            writer.WriteTexts(variable.FullName, variable.StringValue);
            writer.Write((byte)variable.Type);
            writer.Write(variable.BoolValue);
            writer.Write(variable.IntValue);
            writer.Write(variable.FloatValue);
        });
    }

    public static MessageCore Deserialize(BinaryReader reader, Watcher.Reporting? _) => reader.ReadHead().Of(new Watcher.Reporting
    {
        FrameNumber = reader.ReadInt32(),
        Variables = reader.ReadList(item => new ReportVariable.Serialized
        {
            FullName = Text(item), StringValue = Text(item), Type = (ReportVariable.VarType)item.ReadByte(),
            BoolValue = item.ReadBoolean(), IntValue = item.ReadInt32(), FloatValue = item.ReadSingle(),
        }),
    });

    public static void Serialize(BinaryWriter writer, CommandAdded msg)
    {
        writer.WriteHead(msg).WriteTexts(msg.CommandName, msg.FriendlyName, msg.Group);
        writer.WriteList(msg.ArgumentTypes, type => writer.Write((byte)ParameterTypes.IndexOf(type)));
        writer.WriteList(msg.ArgumentNames, writer.WriteLengthCheckedString);
    }

    public static MessageCore Deserialize(BinaryReader reader, CommandAdded? _) => reader.ReadHead().Of(new CommandAdded
    {
        CommandName = Text(reader), FriendlyName = Text(reader), Group = Text(reader),
        ArgumentTypes = reader.ReadList(item => ParameterTypes[item.ReadByte()]), ArgumentNames = reader.ReadList(Text),
    });

    public static void Serialize(BinaryWriter writer, CommandRemoved msg) => writer.WriteHead(msg).WriteTexts(msg.CommandName);
    public static MessageCore Deserialize(BinaryReader reader, CommandRemoved? _) =>
        reader.ReadHead().Of(new CommandRemoved { CommandName = Text(reader) });

    public static void Serialize(BinaryWriter writer, ExecuteCommandLineCall msg) => writer.WriteHead(msg).WriteTexts(msg.CommandLine);
    public static MessageCore Deserialize(BinaryReader reader, ExecuteCommandLineCall? _) =>
        reader.ReadHead().Of(new ExecuteCommandLineCall { CommandLine = Text(reader) });

    public static void Serialize(BinaryWriter writer, SaveFileCall msg)
    {
        writer.WriteHead(msg).WriteTexts(msg.Category, msg.Filename);
        writer.Write(msg.Data.Length);
        writer.Write(msg.Data);
    }

    public static MessageCore Deserialize(BinaryReader reader, SaveFileCall? _) =>
        reader.ReadHead().Of(new SaveFileCall { Category = Text(reader), Filename = Text(reader), Data = reader.ReadBytes(Count(reader)) });

    static void WriteTexts(this BinaryWriter writer, params ReadOnlySpan<string?> texts)
    {
        foreach (var text in texts) writer.WriteLengthCheckedString(text ?? "");
    }

    static void WriteList<T>(this BinaryWriter writer, List<T> items, Action<T> write)
    {
        writer.Write(items.Count);
        items.ForEach(write);
    }

    static string Text(BinaryReader reader) => reader.ReadLengthCheckedString();

    static List<T> ReadList<T>(this BinaryReader reader, Func<BinaryReader, T> read) => [.. Enumerable.Repeat(reader, Count(reader)).Select(read)];

    /// <summary>Reads how many items follow. Each takes at least one byte, so a higher number than there are bytes is refused.</summary>
    static int Count(BinaryReader reader)
    {
        var count = reader.ReadInt32();
        if (count < 0 || count > reader.GetLengthLeft()) reader.ThrowEndOfStream();
        return count;
    }
}
