namespace Quorin;

/// <summary>Lists a class in the assembly catalog.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class RegisterOnLoadAttribute : Attribute
{
    public bool DontLoadOnPlayMode { get; set; }
}
