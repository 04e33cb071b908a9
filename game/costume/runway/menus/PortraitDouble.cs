namespace Varnok;

/// <summary>
/// A figure that nobody sees, which poses for the pictures of a menu: baking would stop the one on the runway. The pictures last as
/// long as it does.
/// </summary>
sealed class PortraitDouble : ResettableEntity
{
    /// <summary>As large in the world as the figures on the runway.</summary>
    const float SCALE = 0.125f;

    readonly List<Sprite> pictures = [];

    public PortraitDouble() => Setup();

    /// <summary>To be dressed before a picture is taken.</summary>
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
