/*
 * Raises Clicked when Click is called; without subscribers nothing happens.
 */
namespace Engine;

public class Button : Selectable
{
    public event Action? Clicked;

    internal void Click() => Clicked?.Invoke();
}
