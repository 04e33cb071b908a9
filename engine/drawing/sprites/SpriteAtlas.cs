namespace Engine;

/// <summary>The sprites of a folder by their file names.</summary>
public sealed class SpriteAtlas : EngineObject
{
    readonly IReadOnlyDictionary<string, Sprite> sprites;

    internal SpriteAtlas(IReadOnlyDictionary<string, Sprite> sprites) => this.sprites = sprites;

    internal IEnumerable<Sprite> Sprites => sprites.Values;

    public Sprite? GetSprite(string name) => sprites.GetValueOrDefault(name);

    /// <summary>Frees the sprites' pages on the graphics card, whoever still holds a sprite; drawing one brings its page back.</summary>
    internal override void Release()
    {
        foreach (var sprite in Sprites) sprite.Texture.Free();
    }
}
