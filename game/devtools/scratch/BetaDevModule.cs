namespace Varnok;

/// <summary>A developer's module for trying things out. With this one, any code can draw a guide shape under a name.</summary>
public class BetaDevModule : Module
{
    [SceneNode(parentPath: null, "BetaDev")] readonly BetaDevComponent component = null!;

    public abstract class GizmoBase
    {
        public Color Color = Color.White;

        public virtual void Draw() => Quorin.Gizmos.Color = Color;
    }

    public class Sphere : GizmoBase
    {
        public Vector3 Center;
        public float Radius;
        public bool Wire;

        public override void Draw()
        {
            base.Draw();
            if (Wire) Quorin.Gizmos.DrawWireSphere(Center, Radius);
            else Quorin.Gizmos.DrawSphere(Center, Radius);
        }
    }

    /// <summary>The shapes by name; null when the module isn't registered.</summary>
    public static Dictionary<string, GizmoBase>? Gizmos { get; private set; }

    /// <summary>Returns the shape with this name, which replaces one of another kind; null when the module isn't registered.</summary>
    public static T? GetGizmo<T>(string name) where T : GizmoBase, new() =>
        Gizmos == null ? null : Gizmos.GetValueOrDefault(name) as T ?? (T)(Gizmos[name] = new T());

    public override void OnRegistered()
    {
        LogSystem.Info("BetaDevModule Registered.");
        Gizmos = [];
        component.OnDrawGizmosAction += OnDrawGizmos;
    }

    public override void OnUnregistering() => Gizmos = null;

    static void OnDrawGizmos()
    {
        foreach (var shape in Gizmos!.Values) shape.Draw();
    }
}
