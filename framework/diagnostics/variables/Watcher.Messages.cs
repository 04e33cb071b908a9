namespace Quorin;

// The messages to and from the watcher. It reuses their objects, so read them during the dispatch.
public partial class Watcher
{
    readonly VariablesListed listedMsg = new();
    readonly VariableEdited editedMsg = new();
    readonly Reporting reportingMsg = new();
    readonly BoolChanged boolChangedMsg = new();
    readonly IntChanged intChangedMsg = new();
    readonly FloatChanged floatChangedMsg = new();
    readonly StringChanged stringChangedMsg = new();
    readonly EnumChanged enumChangedMsg = new();

    [Serializable]
    public class VariablesListed : MessageBase
    {
        /// <summary>One line of <see cref="DevVariable.Serialize"/> for each variable.</summary>
        public List<string> VarList = [];
    }

    /// <summary>Sent once a frame for each variable that was changed, however often that was.</summary>
    [Serializable]
    public class VariableEdited : MessageBase
    {
        public string SerializedVariable = "";
    }

    /// <summary>Sends the values of the report variables that have changed.</summary>
    [Serializable]
    public class Reporting : MessageBase
    {
        public int FrameNumber;
        public List<ReportVariable.Serialized> Variables = [];
    }

    /// <summary>Sent with each change, with the variable's full name as filter.</summary>
    public abstract class Changed<T> : MessageBase
    {
        public T Value = default!;
    }

    public class BoolChanged : Changed<bool>;
    public class IntChanged : Changed<int>;
    public class FloatChanged : Changed<float>;
    public class StringChanged : Changed<string?>;
    public class EnumChanged : Changed<object?>;

    /// <summary>Asks the watcher to send <see cref="VariablesListed"/>.</summary>
    public class ListCall : MessageBase;

    [Serializable]
    public class ExecuteCommandLine : MessageBase
    {
        /// <summary>The full name and the new value, such as "UIOptions.ShowFps True".</summary>
        public string Command = "";
    }
}
