namespace Varnok;

/// <summary>
/// A hidden figure that poses for the pictures in the menus, because the one on the runway would have to stop for them. The pictures
/// are destroyed together with it.
/// </summary>
sealed class PortraitDouble : ResettableEntity
{
    /// <summary>The scale at which the figure is as large as those on the runway.</summary>
    const float SCALE = 0.125f;

    readonly List<Sprite> pictures = [];

    public PortraitDouble() => Setup();

    /// <summary>The figure, which must be dressed before a picture is taken.</summary>
    public CompositeRigCharacter Figure { get; } = new();

    public void Portray(Image target, TownUtility.BakeCharacterData frame)
    {
        Figure.Tr.SetActive(true);
        target.Sprite = TownUtility.BakeCharacterImage(Figure.GetRigCharacter(), target, frame);
        target.Enabled = true;
        pictures.Add(target.Sprite!);
        Figure.Tr.SetActive(false);
    }

    protected override bool OnSetup()
    {
        Figure.Setup(null, RigSkeletonType.Animation);
        Figure.Tr.LocalScale = new(SCALE);
        return true;
    }

    protected override void OnCleanup()
    {
        Figure.Cleanup();
        foreach (var picture in pictures) EngineObject.Destroy(picture.Texture);
        pictures.Clear();
    }
}
