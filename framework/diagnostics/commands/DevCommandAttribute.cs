namespace Quorin;

/// <summary>Offers a module's method to developers, under a tab of the debug menu.</summary>
[AttributeUsage(AttributeTargets.Method)]
public class DevCommandAttribute(string group = "", string friendlyName = "") : Attribute
{
    public string Group = group;

    /// <summary>Shown in place of the method's name.</summary>
    public string FriendlyName = friendlyName;

    /// <summary>Off: it can be run, but nobody is told of it.</summary>
    public bool Public = true;
}
