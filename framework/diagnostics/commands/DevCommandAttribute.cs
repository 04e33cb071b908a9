namespace Quorin;

/// <summary>Makes a module's method a developer command. The group is its tab in the debug menu.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class DevCommandAttribute(string group = "", string friendlyName = "") : Attribute
{
    public string Group = group;

    /// <summary>The name that is shown; when empty, that of the method.</summary>
    public string FriendlyName = friendlyName;

    /// <summary>Whether viewers are told about the command. It can be run in any case.</summary>
    public bool Public = true;
}
