using System.Collections;

namespace Quorin;

/// <summary>
/// Runs developer commands: methods of modules that are marked with <see cref="DevCommandAttribute"/>. They exist as long as their module
/// is registered, and are run by a command line or a key.
/// </summary>
public partial class DevCommandManager
{
    /// <summary>Whether commands are registered at all.</summary>
    public bool IsEnabled { get; set; } = true;
    public bool CommandInsensitive { get; set; } = true;
    public bool UseKeyBind { get; set; } = true;
    public bool UseClickBind { get; set; } = true;

    /// <summary>All commands, in the order of their registration.</summary>
    public List<Command> Commands { get; } = [];

    /// <param name="Owner">The object that registered the command, even if the method is static.</param>
    public sealed record Command(CommandInfo Info, Delegate Dg, object Owner)
    {
        /// <summary>The key that runs the command. There is none for a command with parameters, because a key can't provide them.</summary>
        public KeyCode Key => Info.ArgumentTypes.Count == 0 ? Info.Key : default;
    }

    public void Initialize() => GameSystem.Dispatcher.RegisterMethods(this);

    public void Cleanup()
    {
        GameSystem.Dispatcher.UnregisterMethods(this);
        Commands.Clear();
        classInfoes.Clear();
        IsEnabled = true;
    }

    public void RegisterMethods(object obj)
    {
        if (!IsEnabled) return;
        var type = obj.GetType();
        if (!classInfoes.TryGetValue(type, out var classInfo)) classInfoes[type] = classInfo = CreateClassInfo(type);
        foreach (var info in classInfo.Commands)
        {
            var method = info.MethodInfo;
            if (FindCommand(info.Name) != null)
                EngineConsole.Error($"DevCommandManager.RegisterMethods(): Command Name Duplicated: {info.Name} / {method.DumpString()}");
            else if (info.MethodType == null)
                continue;
            else if (!method.ContainsGenericParameters && Delegate.CreateDelegate(info.MethodType, method.IsStatic ? null : obj, method, throwOnBindFailure: false) is { } call)
                Register(new(info, call, obj));
            else
                EngineConsole.Error("DevCommandManager.RegisterMethods(): Failed to create delegate: " + method.DumpString());
        }
    }

    /// <summary>Unregisters the commands of an object. If another object was first to use a name, that one keeps it.</summary>
    public void UnregisterMethods(object obj)
    {
        if (!IsEnabled) return;
        if (!classInfoes.TryGetValue(obj.GetType(), out var classInfo))
        {
            EngineConsole.Error("DevCommandManager.UnregisterMethods(): Type never registered: " + obj.GetType().Name);
            return;
        }
        foreach (var info in classInfo.Commands)
        {
            if (Commands.Find(command => command.Info == info && ReferenceEquals(command.Owner, obj)) is { } own) Unregister(own);
            else EngineConsole.Info("DevCommandManager.UnregisterMethods(): Can't find the command: " + info.Name);
        }
    }

    public Command? FindCommand(string commandName) => Commands.Find(command =>
        command.Info.Name.Equals(commandName, CommandInsensitive ? StringComparison.OrdinalIgnoreCase : StringComparison.Ordinal));

    /// <summary>Runs a command line. True when there is such a command, even if it fails.</summary>
    public bool Execute(string commandline)
    {
        if (new ArgLine(commandline).Args is not [var name, .. var words]) return false;
        if (FindCommand(name) is not { } command)
        {
            EngineConsole.Info("DevCommandManager.Execute(): No Such Command: " + name);
            return false;
        }
        if (ToArguments(command.Info, words) is { } args) Execute(command, args);
        return true;
    }

    /// <summary>Runs a command; false when it throws. One that is an iterator continues as a chore.</summary>
    public bool Execute(Command command, params object?[] args)
    {
        try
        {
            var result = command.Dg.DynamicInvoke(args);
            if (command.Info.IsChore) Chore.Execute((IEnumerator)result!);
            return true;
        }
        catch (Exception problem)
        {
            EngineConsole.Exception(problem);
            return false;
        }
    }

    static object?[]? ToArguments(CommandInfo info, List<string> words)
    {
        if (words.Count != info.ArgumentTypes.Count)
        {
            EngineConsole.Info($"Command({info.Name}) requires {info.ArgumentTypes.Count} parameters but \"{words.Count}\" passed");
            return null;
        }
        var args = new object?[words.Count];
        for (var i = 0; i < args.Length; i++)
        {
            var type = info.ArgumentTypes[i];
            if (type == typeof(string)) args[i] = words[i];
            else if (!StringConv.TryParse(type, words[i], out args[i]))
            {
                var kind = type == typeof(bool) ? "Bool" : type == typeof(int) ? "Int" : "Float";
                EngineConsole.Info($"Command({info.Name}) requires {kind} parameter({i + 1}) but \"{words[i]}\" passed");
                return null;
            }
        }
        return args;
    }

    void Register(Command command)
    {
        if (command.Key != default) GameSystem.FindModule<InputModule>()?.RegisterKey(command.Key);
        else if (command.Info.Key != default)
            EngineConsole.Warning("DevCommandManager.Register(): Can't bind key for command that requires parameters: " + command.Info.MethodInfo.DumpString());

        if (IsAloneOnItsKey(command)) GameSystem.Dispatcher.RegisterHandler<InputModule.KeyDowned>(KeyHandler, command.Key);
        Commands.Add(command);
        DispatchCommandAdded(command);
    }

    void Unregister(Command command)
    {
        Commands.Remove(command);
        if (IsAloneOnItsKey(command)) GameSystem.Dispatcher.UnregisterHandler<InputModule.KeyDowned>(KeyHandler, command.Key);
        DispatchCommandRemoved(command);
    }

    /// <summary>Whether no other command has the same key. The key has only one handler, so that each command runs only once.</summary>
    bool IsAloneOnItsKey(Command command) => command.Key != default && !Commands.Exists(other => other.Key == command.Key);

    void KeyHandler(InputModule.KeyDowned msg)
    {
        foreach (var command in Commands.FindAll(command => command.Key.Equals(msg.Filter))) Execute(command);
    }
}
