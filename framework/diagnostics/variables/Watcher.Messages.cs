namespace Quorin;

/// <summary>What the watcher tells and hears. It uses its messages again: read them during the dispatch.</summary>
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
        /// <summary>A line of <see cref="DevVariable.Serialize"/> for each.</summary>
        public List<string> VarList = [];
    }

    /// <summary>Once a frame for each variable that was edited, however often.</summary>
    [Serializable]
    public class VariableEdited : MessageBase
    {
        public string SerializedVariable = "";
    }

    /// <summary>The report variables that have changed.</summary>
    [Serializable]
    public class Reporting : MessageBase
    {
        public int FrameNumber;
        public List<ReportVariable.Serialized> Variables = [];
    }

    /// <summary>Sent with each edit; the variable's full name is the filter.</summary>
    public abstract class Changed<T> : MessageBase
    {
        public T Value = default!;
    }

    public class BoolChanged : Changed<bool>;
    public class IntChanged : Changed<int>;
    public class FloatChanged : Changed<float>;
    public class StringChanged : Changed<string?>;
    public class EnumChanged : Changed<object?>;

    /// <summary>Asks for <see cref="VariablesListed"/>.</summary>
    public class ListCall : MessageBase;

    [Serializable]
    public class ExecuteCommandLine : MessageBase
    {
        /// <summary>Full name and value: "UIOptions.ShowFps True".</summary>
        public string Command = "";
    }
}
