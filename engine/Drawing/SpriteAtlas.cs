namespace Engine;

/// <summary>The sprites of a folder by their file names.</summary>
public sealed class SpriteAtlas : EngineObject
{
    public int Count => throw new NotImplementedException();

    public Sprite? GetSprite(string name) => throw new NotImplementedException();
}
