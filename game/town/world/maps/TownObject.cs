namespace Varnok;

/// <summary>Something on a map, as the map's file describes it. Its position is relative to its layer.</summary>
public abstract class TownObject
{
    /// <summary>The name by which cutscenes and saves find it.</summary>
    public string Name = "";
    public string? ResourceName;
    public Vector3 Position;
    public Quaternion Rotation = Quaternion.Identity;
    public Vector3 Scale = Vector3.One;

    public abstract object? CreateObject(Transform parent);

    public abstract void ExtractData(SceneNode node);

    public virtual void ApplyTransform(SceneNode node)
    {
        node.Transform.LocalPosition = Position;
        node.Transform.LocalRotation = Rotation;
        node.Transform.LocalScale = Scale;
    }

    public virtual void ExtractTransform(SceneNode node)
    {
        Position = node.Transform.LocalPosition;
        Rotation = node.Transform.LocalRotation;
        Scale = node.Transform.LocalScale;
    }
}
