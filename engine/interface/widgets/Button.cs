/*
 * Turns a left click into Clicked while interactable; Dropdown rows choose their option through
 * it.
 */
namespace Engine;

public class Button : Selectable, IPointerClick
{
    public event Action? Clicked;

    public virtual void OnPointerClick(PointerEvent e)
    {
        if (e.Button == PointerButton.Left && IsInteractable()) Clicked?.Invoke();
    }
}
