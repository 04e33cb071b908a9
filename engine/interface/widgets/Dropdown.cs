namespace Engine;

public sealed class DropdownOption
{
    public string Text { get; set; } = "";
    public Sprite? Sprite { get; set; }
}

/// <summary>Shows the chosen one of several options, and opens a list of all.</summary>
public class Dropdown : Selectable, IPointerClick, ICancel, IDeselect
{
    readonly List<SceneNode> rows = [];
    int current;
    bool closesNext;

    public List<DropdownOption> Options
    {
        get;
        set
        {
            field = value;
            ShowLabel();
        }
    } = [];

    /// <summary>The index of the chosen option, from 0.</summary>
    public int Value { get => current; set => Set(value, tell: true); }

    public Text? Label
    {
        get;
        set
        {
            field = value;
            ShowLabel();
        }
    }

    /// <summary>The list that shows while the dropdown is open. Its first child is copied for each option.</summary>
    public RectTransform? List { get; set; }

    public event Action<int>? Changed;

    public void SetQuietly(int value) => Set(value, tell: false);

    public void OnPointerClick(PointerEvent e)
    {
        if (e.Button != PointerButton.Left || !IsInteractable() || !List) return;
        if (List!.Node.ActiveSelf) Close();
        else Open();
    }

    public void OnCancel(UIEvent e) => Close();

    /// <summary>Closes the list after a press elsewhere, but not at once: a press on one of its rows has to reach that row first.</summary>
    public void OnDeselect(UIEvent e) => closesNext = true;

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (List) List!.Node.SetActive(false);
        ShowLabel();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        Close();
    }

    protected internal override void OnLateUpdate()
    {
        if (!closesNext || Input.Touches.Count > 0) return;
        closesNext = false;
        Close();
    }

    void Open()
    {
        var template = List!.GetChild(0).Node;
        template.SetActive(false);
        for (var i = 0; i < Options.Count; i++)
        {
            var (option, index) = (Options[i], i);
            var row = Instantiate(template, List);
            row.Name = option.Text;
            var text = row.FindText();
            if (text) text!.Value = option.Text;
            var button = row.GetComponent<Button>() ?? row.AddComponent<Button>();
            button.Clicked += () =>
            {
                Value = index;
                Close();
            };
            row.SetActive(true);
            rows.Add(row);
        }
        List.Node.SetActive(true);
    }

    void Close()
    {
        foreach (var row in rows) Destroy(row);
        rows.Clear();
        if (List) List!.Node.SetActive(false);
    }

    void Set(int value, bool tell)
    {
        // While asleep the value is kept unchecked, since a template may name it before the options.
        if (IsActiveAndEnabled) value = Math.Clamp(value, 0, Math.Max(Options.Count - 1, 0));
        if (value == current) return;
        current = value;
        ShowLabel();
        if (tell) Changed?.Invoke(current);
    }

    void ShowLabel()
    {
        if (Label && current >= 0 && current < Options.Count) Label!.Value = Options[current].Text;
    }
}
