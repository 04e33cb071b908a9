namespace Engine;

/// <summary>The sprites of a folder by their file names.</summary>
public sealed class SpriteAtlas : EngineObject
{
    readonly IReadOnlyDictionary<string, Sprite> sprites;

    internal SpriteAtlas(IReadOnlyDictionary<string, Sprite> sprites) => this.sprites = sprites;

    public int Count => sprites.Count;
    internal IEnumerable<Sprite> Sprites => sprites.Values;

    public Sprite? GetSprite(string name) => sprites.GetValueOrDefault(name);
}
