namespace Engine;

/// <summary>A bench or check that the program finds by name. The class has a public static method Run(string[] arguments) that gives the exit code.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class CommandAttribute(string name) : Attribute
{
    public string Name => name;
}
