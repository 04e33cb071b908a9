namespace Varnok;

/// <summary>Lets a module draw guide shapes, because only components are asked to draw them.</summary>
public class BetaDevComponent : ScriptComponent, IGizmoSource
{
    public event Action? OnDrawGizmosAction;

    public void OnDrawGizmos() => OnDrawGizmosAction?.Invoke();
}
