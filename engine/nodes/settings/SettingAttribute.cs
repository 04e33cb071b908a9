namespace Engine;

/// <summary>Lets templates set a member that is not public, or gives it another name there.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class SettingAttribute(string? name = null) : Attribute
{
    public string? Name => name;
}
