namespace Engine;

public sealed class Tab
{
    public string Name { get; set; } = "";
    public SceneNode? Content { get; set; }
}

/// <summary>Shows one of several contents, each with a button that chooses it.</summary>
public class TabControl : UIComponent
{
    readonly List<(string Name, Button Button)> buttons = [];
    List<Tab> tabs = [];
    Button? buttonTemplate;
    bool isStale = true;

    /// <summary>May be replaced as a whole; the selected one stays if the new ones have it.</summary>
    public List<Tab> Tabs
    {
        get => tabs;
        set
        {
            (tabs, isStale) = (value, true);
            if (IsActiveAndEnabled) Refresh();
        }
    }

    /// <summary>Name of the tab that shows; empty without any.</summary>
    public string Selected { get; private set; } = "";

    /// <summary>Copied beside itself for every tab and labelled with its name; null: code chooses the tabs.</summary>
    public Button? ButtonTemplate { get => buttonTemplate; set => buttonTemplate = value; }

    public event Action<string>? Changed;

    /// <summary>An unknown name changes nothing.</summary>
    public void Select(string name)
    {
        if (tabs.Find(tab => tab.Name == name) is null) return;
        var differs = Selected != name;
        Selected = name;
        Show();
        if (differs) Changed?.Invoke(name);
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (isStale) Refresh();
    }

    void Refresh()
    {
        isStale = false;
        MakeButtons();
        if (tabs.Count > 0 && tabs.Find(tab => tab.Name == Selected) is null) Select(tabs[0].Name);
        else Show();
    }

    void MakeButtons()
    {
        foreach (var (_, button) in buttons)
            if (button)
            {
                // One of them may be answering its click right now.
                button.Node.SetActive(false);
                Destroy(button.Node);
            }
        buttons.Clear();
        if (!buttonTemplate) return;
        buttonTemplate!.Node.SetActive(false);
        foreach (var tab in tabs)
        {
            var button = Instantiate(buttonTemplate, buttonTemplate.Transform.Parent);
            button.Name = tab.Name;
            var label = button.Node.FindText();
            if (label) label!.Value = tab.Name;
            button.Clicked += () => Select(tab.Name);
            button.Node.SetActive(true);
            buttons.Add((tab.Name, button));
        }
    }

    void Show()
    {
        foreach (var tab in tabs)
            if (tab.Content)
                tab.Content!.SetActive(tab.Name == Selected);
        // The chosen one answers no further click, and shows its "off" look.
        foreach (var (name, button) in buttons)
            if (button)
                button.Interactable = name != Selected;
    }
}
