namespace Varnok;

/// <summary>Beta's scratch module: guide shapes that any code can leave under a name.</summary>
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

    /// <summary>None in anybody else's game.</summary>
    public static Dictionary<string, GizmoBase>? Gizmos { get; private set; }

    /// <summary>The shape of that name. A new one takes the place of one of another kind.</summary>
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
