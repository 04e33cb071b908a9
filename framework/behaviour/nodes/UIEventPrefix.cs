namespace Quorin;

/// <summary>Puts its node's name in front of the message filters of all controls below it, such as "TownMenuCanvas/Back".</summary>
public class UIEventPrefix : ScriptComponent
{
    /// <summary>Used instead of the node's name, unless empty.</summary>
    public string EventName = "";

    public string Prefix => EventName.Length > 0 ? EventName : Node.Name;
}
