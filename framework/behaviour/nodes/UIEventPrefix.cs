namespace Quorin;

/// <summary>Puts its node's name in front of the filters of all controls below: "TownMenuCanvas/Back".</summary>
public class UIEventPrefix : ScriptComponent
{
    /// <summary>Stands for the node's name unless it is empty.</summary>
    public string EventName = "";

    public string Prefix => EventName.Length > 0 ? EventName : Node.Name;
}
