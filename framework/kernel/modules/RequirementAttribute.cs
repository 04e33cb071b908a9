namespace Quorin;

/// <summary>Marks a member that needs a module. This is created for the first object that needs it, and goes with the last.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class RequirementAttribute : Attribute
{
    /// <summary>Whether the module stays when nobody needs it any more.</summary>
    public bool Resident { get; set; }
}
