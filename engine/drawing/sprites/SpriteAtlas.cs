namespace Engine;

/// <summary>The sprites of a folder by their file names.</summary>
public sealed class SpriteAtlas : EngineObject
{
    readonly IReadOnlyDictionary<string, Sprite> sprites;

    internal SpriteAtlas(IReadOnlyDictionary<string, Sprite> sprites) => this.sprites = sprites;

    internal IEnumerable<Sprite> Sprites => sprites.Values;

    public Sprite? GetSprite(string name) => sprites.GetValueOrDefault(name);

    /// <summary>The pages leave the graphics card, whoever still remembers a sprite; one that is drawn again comes back.</summary>
    internal override void Release()
    {
        foreach (var sprite in Sprites) sprite.Texture.Free();
    }
}
