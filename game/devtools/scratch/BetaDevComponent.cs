namespace Varnok;

/// <summary>Lets a module draw guide shapes, which only components are asked for.</summary>
public class BetaDevComponent : ScriptComponent, IGizmoSource
{
    public event Action? OnDrawGizmosAction;

    public void OnDrawGizmos() => OnDrawGizmosAction?.Invoke();
}
