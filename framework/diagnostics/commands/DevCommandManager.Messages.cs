namespace Quorin;

/// <summary>What viewers of commands hear and say. The two announcements are used again: read them during the dispatch.</summary>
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

    /// <summary>Asks to announce every command again.</summary>
    [Serializable]
    public class RefreshCall : MessageBase;

    [Serializable]
    public class ExecuteCommandLineCall : MessageBase
    {
        public string CommandLine = "";
    }

    /// <summary>Hands a file to whoever watches the game from another machine.</summary>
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
