namespace Quorin;

/// <summary>Makes the assembly catalog list a class, so that it can be found at run time.</summary>
[AttributeUsage(AttributeTargets.Class)]
public class RegisterOnLoadAttribute : Attribute
{
    public bool DontLoadOnPlayMode { get; set; }
}
