/*
 * Holds a list of named tabs, each with an optional content node, and reports a tab by its name
 * through Changed when Raise is called.
 */
namespace Engine;

public sealed class Tab
{
    public string Name { get; set; } = "";
    public SceneNode? Content { get; set; }
}

/// <summary>Shows one of several contents.</summary>
public class TabControl : UIComponent
{
    public List<Tab> Tabs { get; set; } = [];
    public string Selected => throw new NotImplementedException();
    public event Action<string>? Changed;

    public void Select(string name) => throw new NotImplementedException();
    internal void Raise(string name) => Changed?.Invoke(name);
}
