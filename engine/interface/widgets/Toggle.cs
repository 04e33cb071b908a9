namespace Engine;

/// <summary>A widget that is on or off, alone or as one of a group.</summary>
public class Toggle : Selectable, IPointerClick
{
    bool isOn;

    public bool IsOn { get => isOn; set => Set(value, tell: true); }

    public ToggleGroup? Group
    {
        get;
        set
        {
            if (field) field!.Members.Remove(this);
            field = value;
            if (!field || !IsActiveAndEnabled) return;
            field!.Members.Add(this);
            if (isOn) field.SwitchOffOthers(this, tell: true);
        }
    }

    /// <summary>The graphic that shows while the toggle is on.</summary>
    public Graphic? Mark
    {
        get;
        set
        {
            field = value;
            ShowMark();
        }
    }

    public event Action<bool>? Changed;

    /// <summary>Switches the toggle without telling listeners; the others of its group still go off.</summary>
    public void SetQuietly(bool on) => Set(on, tell: false);

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && IsInteractable()) IsOn = !isOn;
    }

    internal override void SwitchedOn()
    {
        base.SwitchedOn();
        if (Group && !Group!.Members.Contains(this)) Group.Members.Add(this);
        ShowMark();
    }

    internal override void SwitchedOff()
    {
        base.SwitchedOff();
        if (Group) Group!.Members.Remove(this);
    }

    void Set(bool on, bool tell)
    {
        if (isOn == on) return;
        // The last one of a group stays on, unless the group may be empty.
        if (!on && Group && !Group!.AllowNone && IsActiveAndEnabled && !Group.AnyOn(this)) return;
        isOn = on;
        ShowMark();
        if (on && Group && IsActiveAndEnabled) Group!.SwitchOffOthers(this, tell);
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
        if (Mark) Mark!.Enabled = isOn;
    }
}

/// <summary>Lets at most one of its toggles be on.</summary>
public sealed class ToggleGroup : UIComponent
{
    /// <summary>Whether all toggles of the group may be off.</summary>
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
