namespace Varnok;

/// <summary>A floor, a wall or a piece of furniture. Its resource name is "atlas/sprite".</summary>
/// <param name="atlases">The atlases that are already loaded, by name.</param>
public class TownSprite(Dictionary<string, SpriteAtlas?> atlases) : TownObject
{
    public const string ATLAS_PATH_PREFIX = "Town/Atlas/";

    public string? SortingLayer = "Default";

    /// <summary>The draw order of the whole object, and that of the picture within it.</summary>
    public int SortingOrder, SpriteSortingOrder;
    public bool FlipX, FlipY, IsActive;
    public readonly List<ChildTemplateInfo> ChildTemplateInfos = [];

    // These values are for the object's Prop.
    public bool IsMovable;
    public PointI Size = PointI.One, Bottom;
    public Vector2 Offset;
    public int AncillaryOrder;
    public string? ConnectedMap;
    public TownPortalModule.IndicatorType IndicatorType;

    /// <summary>An effect or a decoration that hangs on the object.</summary>
    public readonly record struct ChildTemplateInfo(string Path, Vector3 Position, Quaternion Rotation, Vector3 Scale);

    public override SceneNode? CreateObject(Transform parent)
    {
        if (ResourcesEx.Instantiate<SceneNode>("Town/Prop/Prop") is not { } node) return null;
        node.Name = Name;
        var renderer = node.GetComponent<SpriteRenderer>()!;
        renderer.Sprite = string.IsNullOrEmpty(ResourceName) ? null : GetSpriteFromAtlas(ResourceName);
        renderer.SortingLayerName = SortingLayer ?? "Default";
        renderer.SortingOrder = SpriteSortingOrder;
        renderer.FlipX = FlipX;
        renderer.FlipY = FlipY;
        GridMap.SetSortingOrder(node, SortingOrder);
        node.GetComponent<Prop>()!.Source = this;
        node.SetActive(IsActive);
        parent.AttachChild(node.Transform);
        foreach (var info in ChildTemplateInfos) CreateChild(node, info);
        ApplyTransform(node);
        return node;
    }

    public override void ExtractData(SceneNode node)
    {
        var renderer = node.GetComponent<SpriteRenderer>()!;
        Name = node.Name;
        SortingLayer = renderer.SortingLayerName;
        SpriteSortingOrder = renderer.SortingOrder;
        FlipX = renderer.FlipX;
        FlipY = renderer.FlipY;
        SortingOrder = node.GetComponent<SortingGroup>()!.SortingOrder;
        IsActive = node.ActiveSelf;
        ExtractTransform(node);

        // Neither a sprite nor a copy of a template knows its own path, so both paths come from the record.
        if (node.GetComponent<Prop>()!.Source is not { } source || source == this) return;
        ResourceName = source.ResourceName;
        ChildTemplateInfos.Clear();
        ChildTemplateInfos.AddRange(source.ChildTemplateInfos);
    }

    public void ExtractPropData(Prop prop)
    {
        IsMovable = prop.IsMovable;
        Size = prop.Size;
        Bottom = prop.Bottom;
        Offset = prop.Offset;
        AncillaryOrder = prop.AncillaryOrder;
        ConnectedMap = prop.ConnectedMap;
        IndicatorType = prop.IndicatorType;
    }

    public void ApplyPropData(Prop prop)
    {
        prop.IsMovable = IsMovable;
        prop.Size = Size;
        prop.Bottom = Bottom;
        prop.Offset = Offset;
        prop.AncillaryOrder = AncillaryOrder;
        prop.ConnectedMap = ConnectedMap;
        prop.IndicatorType = IndicatorType;
    }

    /// <summary>Returns a sprite; null, with a warning, when the atlas or the sprite is missing.</summary>
    public Sprite? GetSpriteFromAtlas(string resourceName)
    {
        var atlasName = resourceName.Split('/')[0];
        if (!atlases.TryGetValue(atlasName, out var atlas)) atlases[atlasName] = atlas = Resources.Load<SpriteAtlas>(ATLAS_PATH_PREFIX + atlasName);
        var sprite = atlas?.GetSprite(Path.GetFileNameWithoutExtension(resourceName));
        if (sprite == null) EngineConsole.Warning($"The town has no picture {resourceName}");
        return sprite;
    }

    static void CreateChild(SceneNode node, ChildTemplateInfo info)
    {
        if (ResourcesEx.Instantiate<SceneNode>(info.Path) is not { } child) return;
        node.AttachChild(child);
        child.Transform.LocalPosition = info.Position;
        child.Transform.LocalRotation = info.Rotation;
        child.Transform.LocalScale = info.Scale;
    }
}
