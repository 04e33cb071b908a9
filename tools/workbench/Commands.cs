using System.Reflection;

namespace Workbench;

/// <summary>Benches and checks, found by their name in every layer: "--bench sprites", "--check-content", "--soak 1-40 1000".</summary>
static class Commands
{
    public static IEnumerable<string> Names => All.Select(command => command.Name).Order();

    static IEnumerable<(string Name, Type Type)> All =>
        from assembly in Launch.Assemblies.Prepend(typeof(EngineHost).Assembly)
        from type in assembly.GetTypes()
        let command = type.GetCustomAttribute<CommandAttribute>()
        where command != null
        select (command.Name, type);

    /// <summary>The command that the arguments name, or null; an unknown bench is an error.</summary>
    public static Func<string[], int>? Find(string[] arguments, out string[] rest)
    {
        rest = arguments;
        var bench = HostArguments.Value(arguments, "--bench");
        foreach (var (name, type) in All)
        {
            // Without --bench a command is asked for by its own name; "--headless" alone is a way to run, not the bench of that name.
            if (bench != null ? name != bench : name == "headless" || !arguments.Contains("--" + name)) continue;
            var at = Array.IndexOf(arguments, bench != null ? "--bench" : "--" + name);
            rest = [.. arguments[(at + (bench != null ? 2 : 1))..], .. arguments[..at]];
            return type.GetMethod("Run", BindingFlags.Public | BindingFlags.Static)!.CreateDelegate<Func<string[], int>>();
        }
        return bench == null ? null : throw new ArgumentException($"There is no bench '{bench}'. --list names them.");
    }
}
