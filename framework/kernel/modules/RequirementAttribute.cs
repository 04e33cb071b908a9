namespace Quorin;

/// <summary>A member whose module is created when the first object that needs it is registered, and goes with the last.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class RequirementAttribute : Attribute
{
    /// <summary>The module stays when nobody needs it any more.</summary>
    public bool Resident { get; set; }
}
