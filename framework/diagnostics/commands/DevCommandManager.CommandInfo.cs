using System.Collections;
using System.Collections.Immutable;
using System.Linq.Expressions;
using System.Reflection;

namespace Quorin;

// Finds the marked methods of a class. This is done once for each class.
public partial class DevCommandManager
{
    const int MOST_PARAMETERS = 4;
    const BindingFlags ALL_METHODS = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <summary>The types that the parameters of a command can have.</summary>
    public static readonly ImmutableArray<Type> ParameterTypes = [typeof(bool), typeof(int), typeof(float), typeof(string)];

    readonly Dictionary<Type, ClassInfo> classInfoes = [];

    public sealed record ClassInfo(Type Type, List<CommandInfo> Commands);

    public sealed class CommandInfo(MethodInfo method, DevCommandAttribute attribute)
    {
        public MethodInfo MethodInfo => method;
        public DevCommandAttribute Attribute => attribute;
        public string Name { get; } = AdjustCommandName(method.Name);
        public string FriendlyName => attribute.FriendlyName.IsNullOrEmpty() ? Name : attribute.FriendlyName;
        public string Group => attribute.Group ?? "";
        public bool Public => attribute.Public;

        /// <summary>The delegate type of the method; null when it has too many parameters, so that there is no command for it.</summary>
        public Type? MethodType { get; } = GetDelegateType(method);
        public bool IsChore => method.ReturnType == typeof(IEnumerator);
        public List<Type> ArgumentTypes { get; } = [.. method.GetParameterTypes()];
        public List<string> ArgumentNames { get; } = [.. method.GetParameters().Select(parameter => MakeFirstCharUpper(parameter.Name ?? ""))];
        public KeyCode Key { get; } = method.GetCustomAttribute<KeyBindAttribute>()?.Key ?? default;
        public string? ClickName { get; } = method.GetCustomAttribute<ClickBindAttribute>()?.Name;
    }

    /// <summary>Shortens a method's name to that of its command: "Dev_GainCoin" and "GainCoinCommand" become "GainCoin".</summary>
    public static string AdjustCommandName(string rawName)
    {
        foreach (var prefix in (string[])["Dev_", "Command_"])
            if (rawName.StartsWith(prefix, StringComparison.Ordinal))
                rawName = rawName[prefix.Length..];
        foreach (var suffix in (string[])["DevCommand", "Command"])
            if (rawName.EndsWith(suffix, StringComparison.Ordinal))
                rawName = rawName[..^suffix.Length];
        return rawName;
    }

    public static string MakeFirstCharUpper(string name) => name.Length == 0 ? "" : char.ToUpperInvariant(name[0]) + name[1..];

    static ClassInfo CreateClassInfo(Type type)
    {
        var commands = new List<CommandInfo>();
        foreach (var method in type.GetMethods(ALL_METHODS).OrderBy(method => method.MetadataToken))
        {
            if (method.GetCustomAttribute<DevCommandAttribute>() is not { } attribute) continue;
            if (method.GetParameterTypes().All(ParameterTypes.Contains)) commands.Add(new(method, attribute));
            else EngineConsole.Error("DevCommandManager.CreateClassInfo(): Invalid Parameter Type: " + method.DumpString());
        }
        return new(type, commands);
    }

    static Type? GetDelegateType(MethodInfo method)
    {
        if (method.GetParameters().Length <= MOST_PARAMETERS) return Expression.GetDelegateType([.. method.GetParameterTypes(), method.ReturnType]);
        EngineConsole.Error($"DevCommandManager.GetDelegateType(): Support up to {MOST_PARAMETERS} Parameters: {method.Name}");
        return null;
    }
}
