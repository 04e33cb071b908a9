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

    /// <summary>All tabs. When the list is replaced, the selected tab stays if the new list has it.</summary>
    public List<Tab> Tabs
    {
        get => tabs;
        set
        {
            (tabs, isStale) = (value, true);
            if (IsActiveAndEnabled) Refresh();
        }
    }

    /// <summary>The name of the tab that shows; empty when there are no tabs.</summary>
    public string Selected { get; private set; } = "";

    /// <summary>The button that is copied for every tab and labelled with its name; null when code selects the tabs.</summary>
    public Button? ButtonTemplate { get => buttonTemplate; set => buttonTemplate = value; }

    public event Action<string>? Changed;

    /// <summary>Shows a tab by its name; an unknown name changes nothing.</summary>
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
                // The button may be answering its click right now, so it is hidden at once and destroyed later.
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
        // The button of the selected tab is switched off: it takes no clicks and looks chosen.
        foreach (var (name, button) in buttons)
            if (button)
                button.Interactable = name != Selected;
    }
}
