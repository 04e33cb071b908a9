namespace Varnok;

/// <summary>Makes a button slightly smaller while it is pressed.</summary>
public class PressBounce : ScriptComponent, IPointerDown, IPointerUp
{
    public float PressedScale = 0.93f;

    Tween? tween;
    bool isHeld;

    public void OnPointerDown(PointerEvent e)
    {
        isHeld = GetComponent<Selectable>() is { } control && control.IsInteractable();
        if (isHeld) ScaleTo(PressedScale, 0.08f, Easing.QuadOut);
    }

    public void OnPointerUp(PointerEvent e)
    {
        isHeld = false;
        ScaleTo(1, 0.25f, Easing.BackOut);
    }

    /// <summary>Gives the button its size back: whoever is hidden hears no release.</summary>
    protected override void OnDisable()
    {
        if (!isHeld && tween is not { IsDone: false }) return;
        isHeld = false;
        tween?.Kill();
        Transform.LocalScale = Vector3.One;
    }

    void ScaleTo(float scale, float seconds, Func<float, float> easing)
    {
        // After a short click, the button is about to become small, but still has its own size.
        tween?.Kill();
        var from = Transform.LocalScale.X;
        if (from == scale) return;
        tween = Tween.Run(from, scale, seconds, easing, value => Transform.LocalScale = new Vector3(value, value, 1));
    }
}
