using System.Text;

namespace Quorin;

/// <summary>Lists the controls on the screen with their message filters. One without handlers is a button that does nothing.</summary>
public static class ControlListing
{
    public readonly record struct Control(string Path, string Filter, int HandlerCount);

    public static List<Control> Collect()
    {
        var assistants = new List<InputAssistant>();
        SceneNode.AllActive(assistants);
        return [.. assistants.Select(assistant => new Control(assistant.Transform.GetFullName(), assistant.MessageFilter, assistant.CountHandlers()))];
    }

    /// <summary>Prints one line for each control: its path, its filter and its number of handlers.</summary>
    public static string Dump()
    {
        var controls = Collect();
        var width = controls.Select(control => control.Path.Length).DefaultIfEmpty().Max();
        var text = new StringBuilder();
        foreach (var (path, filter, count) in controls) text.AppendLine($"{path.PadRight(width)}  {filter}  {(count == 0 ? "NO HANDLER" : count)}");
        return text.ToString();
    }
}
