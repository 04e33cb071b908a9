namespace Workbench;

/// <summary>
/// Lets "--bench NAME" find a class. The class has a method <c>public static int Run(Arguments arguments)</c>, which returns the exit
/// code.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class BenchAttribute(string name, string help) : Attribute
{
    public string Name => name;
    public string Help => help;
}
