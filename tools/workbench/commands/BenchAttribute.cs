namespace Workbench;

/// <summary>Lets "--bench NAME" find a class. It has a method <c>public static int Run(Arguments arguments)</c> that gives the exit code.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class BenchAttribute(string name, string help) : Attribute
{
    public string Name => name;
    public string Help => help;
}
