namespace Quorin;

/// <summary>The commands that modules offer to developers. None is collected yet; the messages are those that viewers of commands know.</summary>
public class DevCommandManager
{
    /// <summary>Off: no command is ever collected.</summary>
    public bool IsEnabled { get; set; } = true;
    public bool UseKeyBind { get; set; } = true;
    public bool UseClickBind { get; set; } = true;

    public class CommandAdded : MessageBase
    {
        public string CommandName = "";
        public string FriendlyName = "";
        public string Group = "";
        public List<Type> ArgumentTypes = [];
        public List<string> ArgumentNames = [];
    }

    public class CommandRemoved : MessageBase
    {
        public string CommandName = "";
    }

    /// <summary>Asks to announce every command again.</summary>
    public class RefreshCall : MessageBase;

    public class ExecuteCommandLineCall : MessageBase
    {
        public string CommandLine = "";
    }

    /// <summary>Hands a file to whoever watches the game from another machine.</summary>
    public class SaveFileCall : MessageBase
    {
        public string Category = "";
        public string Filename = "";
        public byte[] Data = [];
    }

    public void Initialize() { }

    public void Cleanup() { }

    public void RegisterMethods(object obj) { }

    public void UnregisterMethods(object obj) { }
}
