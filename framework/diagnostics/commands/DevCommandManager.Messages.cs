namespace Quorin;

// The messages to and from viewers of the commands. Two objects are reused, so read them during the dispatch.
public partial class DevCommandManager
{
    readonly CommandAdded addedMsg = new();
    readonly CommandRemoved removedMsg = new();

    [Serializable]
    public class CommandAdded : MessageBase
    {
        public string CommandName = "";
        public string FriendlyName = "";
        public string Group = "";
        public List<Type> ArgumentTypes = [];
        public List<string> ArgumentNames = [];
    }

    [Serializable]
    public class CommandRemoved : MessageBase
    {
        public string CommandName = "";
    }

    /// <summary>Asks the manager to announce all commands again.</summary>
    [Serializable]
    public class RefreshCall : MessageBase;

    [Serializable]
    public class ExecuteCommandLineCall : MessageBase
    {
        public string CommandLine = "";
    }

    /// <summary>Sends a file to viewers on other machines.</summary>
    [Serializable]
    public class SaveFileCall : MessageBase
    {
        public string Category = "";
        public string Filename = "";
        public byte[] Data = [];
    }

    void DispatchCommandAdded(Command command)
    {
        if (command.Info is not { Public: true } info) return;
        addedMsg.CommandName = info.Name;
        addedMsg.FriendlyName = info.FriendlyName;
        addedMsg.Group = info.Group;
        addedMsg.ArgumentTypes = info.ArgumentTypes;
        addedMsg.ArgumentNames = info.ArgumentNames;
        GameSystem.Dispatch(addedMsg);
    }

    void DispatchCommandRemoved(Command command)
    {
        if (!command.Info.Public) return;
        removedMsg.CommandName = command.Info.Name;
        GameSystem.Dispatch(removedMsg);
    }

    [Handler]
    void Handler_ExecuteCommandLine(ExecuteCommandLineCall call) => Execute(call.CommandLine);

    [Handler]
    void Handler_RefreshRequest(RefreshCall call) => Commands.ForEach(DispatchCommandAdded);
}
