namespace Varnok;

/// <summary>
/// Shows a piece on the screen. Its node stays where the piece stands; the sprite below the node moves, turns and fades around that
/// place. Positions are in cells with fractions, those named Raw in world units.
/// </summary>
public class TileView : EngineComponent
{
    [Setting] public Transform Tr = null!;
    [Setting] public SpriteRenderer SpriteRenderer = null!;
    [Setting] public Transform SpriteTr = null!;

    Material? originalMat, normalMat;

    public Vector2 Position
    {
        get => Coordinates.WorldToCellPos(Tr.LocalPosition);
        set => Tr.LocalPosition = Coordinates.CellToWorld(value, Tr.LocalPosition.Z);
    }

    public Vector3 PositionRaw { get => Tr.LocalPosition; set => Tr.LocalPosition = value; }

    public Vector2 SpriteOffset
    {
        get => Coordinates.WorldToCellPos(SpriteTr.LocalPosition);
        set => SpriteTr.LocalPosition = Coordinates.CellToWorld(value, SpriteTr.LocalPosition.Z);
    }

    public Vector3 SpriteOffsetRaw { get => SpriteTr.LocalPosition; set => SpriteTr.LocalPosition = value; }
    public Vector3 SpriteScale { get => SpriteTr.LocalScale; set => SpriteTr.LocalScale = value; }
    public Quaternion SpriteRotation { get => SpriteTr.LocalRotation; set => SpriteTr.LocalRotation = value; }
    public Vector3 SpriteRotationEuler { get => SpriteTr.LocalEuler; set => SpriteTr.LocalEuler = value; }

    public float SpriteAlpha
    {
        get => SpriteRenderer.Color.a;
        set => Paint(SpriteRenderer.Color with { a = Math.Clamp(value, 0, 1) });
    }

    public Vector3 SpriteColor
    {
        get => new(SpriteRenderer.Color.r, SpriteRenderer.Color.g, SpriteRenderer.Color.b);
        set
        {
            var color = Vector3.Clamp(value, Vector3.Zero, Vector3.One);
            Paint(new(color.X, color.Y, color.Z, SpriteRenderer.Color.a));
        }
    }

    public Sprite? Sprite => SpriteRenderer.Sprite;
    public int SortingOrder => SpriteRenderer.SortingOrder;

    /// <summary>The light that shines on the piece; null when none reaches it.</summary>
    public TileLight? TargetTileLight { get; private set; }

    public void SetSprite(TileColor tileColor) => SetSprite(TileSprites.Of(tileColor));
    public void SetSprite(BombType bombType) => SetSprite(TileSprites.Of(bombType));

    /// <summary>Sets the picture, with its relief if it has one, so that it reflects the lights of the board.</summary>
    public void SetSprite(string resourcePath)
    {
        var sprite = Resources.Load<Sprite>(resourcePath);
        if (sprite == null) EngineConsole.Error($"Sprite not found. '{resourcePath}'");
        SpriteRenderer.Sprite = sprite;
        SpriteRenderer.SecondSprite = TileSprites.FindRelief(resourcePath);
    }

    public virtual void SetSortingOrder(StageSortingOrder sort) => SpriteRenderer.SetSortingOrder(sort);
    public void AdjustsortingOrder(int order) => SpriteRenderer.SortingOrder += order;

    public void EnableRenderer() => SpriteRenderer.Enabled = true;
    public void DisableRenderer() => SpriteRenderer.Enabled = false;

    /// <summary>Attaches an object to the sprite, so that it moves, turns and scales with it.</summary>
    public void AddToSprite(Transform t) => t.SetParent(SpriteTr, false);

    public void RemoveAllChildrenFromSprite() => SpriteTr.DetachChildren();

    protected virtual void Paint(Color color) => SpriteRenderer.Color = color;

    protected override void OnUpdate() => Light(SpriteRenderer);

    /// <summary>Shows the glint of the light on the sprite. The costlier material with relief is used only for lit pieces.</summary>
    protected void Light(SpriteRenderer renderer)
    {
        if (Scouter.IsActive()) return;
        var glint = NormalMapOptions.MoveLightCircular ? Glint.Circling : TargetTileLight?.GlintAt(Position) ?? default;
        var wasLit = renderer.Values != default;
        if (glint.Intensity > 0 && renderer.SecondSprite is { } relief)
        {
            renderer.Values = glint.ToCornerValues();
            if (wasLit) return;
            originalMat ??= renderer.SharedMaterial;
            renderer.SharedMaterial = (normalMat ??= TileSprites.MaterialFor(relief)) ?? originalMat;
        }
        else if (wasLit)
        {
            renderer.Values = default;
            renderer.SharedMaterial = originalMat!;
        }
    }

    [Handler]
    void Handler(TileLight.Setuped msg)
    {
        if (msg.Light.IsInRange(Position)) TargetTileLight = msg.Light;
    }

    [Handler]
    void Handler(TileLight.CleaningUp msg)
    {
        if (msg.Light == TargetTileLight) TargetTileLight = null;
    }

    /// <summary>Chooses the light that shines on the piece: the nearest one, or the only one as long as it reaches the piece.</summary>
    [Handler]
    void Handler(TileLight.Moved msg)
    {
        if (TargetTileLight == null || TargetTileLight == msg.Light) TargetTileLight = msg.Light.IsInRange(Position) ? msg.Light : null;
        else if (Vector2.DistanceSquared(msg.Light.Position, Position) < Vector2.DistanceSquared(TargetTileLight.Position, Position)) TargetTileLight = msg.Light;
    }
}
