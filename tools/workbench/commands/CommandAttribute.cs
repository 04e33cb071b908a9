namespace Workbench;

/// <summary>
/// Makes a class a command of the workbench, and gives it its line in --help. The class has a method
/// <c>public static int Run(Arguments arguments)</c>, which returns the exit code.
/// </summary>
/// <param name="usage">The command's name, its values and its options: "--film MOMENT --out DIR [--every FRAMES]".</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CommandAttribute(string usage, string help) : Attribute
{
    public string Name => usage.Split(' ')[0];

    /// <summary>The values for a short run, by which tests see that the command still works; null when there is none.</summary>
    public string? Brief { get; init; }

    public Usage Usage => new(usage, help);
}
