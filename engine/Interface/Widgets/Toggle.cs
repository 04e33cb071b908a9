namespace Engine;

/// <summary>On or off, alone or as one of a group.</summary>
public class Toggle : Selectable, IPointerClick
{
    bool isOn;
    Graphic? mark;
    ToggleGroup? group;

    public bool IsOn { get => isOn; set => Set(value, true); }

    public ToggleGroup? Group
    {
        get => group;
        set
        {
            if (group) group!.Members.Remove(this);
            group = value;
            if (!group || !IsActiveAndEnabled) return;
            group!.Members.Add(this);
            if (isOn) group.SwitchOffOthers(this, true);
        }
    }

    /// <summary>Shows while it is on.</summary>
    public Graphic? Mark
    {
        get => mark;
        set
        {
            mark = value;
            ShowMark();
        }
    }

    public event Action<bool>? Changed;

    /// <summary>Nobody hears of it; the others of a group still go off.</summary>
    public void SetQuietly(bool on) => Set(on, false);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && IsInteractable()) IsOn = !isOn;
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (group && !group!.Members.Contains(this)) group.Members.Add(this);
        ShowMark();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        if (group) group!.Members.Remove(this);
    }

    void Set(bool on, bool tell)
    {
        if (isOn == on) return;
        // The last one of a group stays on, unless the group may be empty.
        if (!on && group && !group!.AllowNone && IsActiveAndEnabled && !group.AnyOn(this)) return;
        isOn = on;
        ShowMark();
        if (on && group && IsActiveAndEnabled) group!.SwitchOffOthers(this, tell);
        if (tell) Changed?.Invoke(on);
    }

    internal void SwitchOff(bool tell)
    {
        if (!isOn) return;
        isOn = false;
        ShowMark();
        if (tell) Changed?.Invoke(false);
    }

    void ShowMark()
    {
        if (mark) mark!.Enabled = isOn;
    }
}

/// <summary>Lets at most one of its toggles be on.</summary>
public sealed class ToggleGroup : UIComponent
{
    /// <summary>The one that is on can be switched off.</summary>
    public bool AllowNone { get; set; }

    internal List<Toggle> Members { get; } = [];

    internal bool AnyOn(Toggle except)
    {
        foreach (var member in Members)
            if (member.IsOn && !ReferenceEquals(member, except))
                return true;
        return false;
    }

    internal void SwitchOffOthers(Toggle chosen, bool tell)
    {
        for (var i = Members.Count - 1; i >= 0; i--)
            if (!ReferenceEquals(Members[i], chosen))
                Members[i].SwitchOff(tell);
    }
}
