namespace Tessaly;

/// <summary>The base of screens that stand in for parts of a phone. They fade in when there is something to show, and out again.</summary>
abstract class OutsideScreen : ResettableEntity
{
    const float FADE_SECONDS = 0.15f;

    bool wasOpen;

    public abstract bool IsOpen { get; }

    /// <summary>Whether the screen takes answers. While it fades in, a hasty Escape would close what nobody has seen.</summary>
    public bool IsInteractable => Group.Interactable;

    protected abstract CanvasGroup Group { get; set; }

    /// <summary>Closes the screen; called by its close button and by Escape.</summary>
    public abstract void Close();

    public override void Update()
    {
        if (IsOpen != wasOpen)
        {
            wasOpen = IsOpen;
            if (IsOpen) OnOpened();
            else OnClosed();
        }
        if (IsOpen) Refresh();
        else if (!Group.Node.ActiveSelf) return;
        Group.Alpha = Math.Clamp(Group.Alpha + (IsOpen ? 1 : -1) * Time.UnscaledDelta / FADE_SECONDS, 0, 1);
        Group.Interactable = IsOpen && Group.Alpha == 1;
        Group.Node.SetActive(IsOpen || Group.Alpha > 0);
    }

    protected override bool OnSetup()
    {
        Group.Alpha = 0;
        return true;
    }

    protected override void OnCleanup() { }
    protected virtual void OnOpened() { }
    protected virtual void OnClosed() { }

    /// <summary>Brings the screen up to date; called in every frame in which it is open.</summary>
    protected virtual void Refresh() { }
}
