namespace Engine;

/// <summary>Reads the pictures of what will soon be seen on other threads, so that no frame has to wait for a large page.</summary>
internal static class PictureReading
{
    /// <summary>Calls back on the main thread, in the next frame at the earliest.</summary>
    public static void Finish(IEnumerable<object?> soonSeen, Action done)
    {
        var textures = new HashSet<Texture>();
        foreach (var thing in soonSeen) Add(thing, textures);
        var reading = Task.WhenAll(textures.Select(texture => texture.ReadAhead()));
        var pace = reading.IsCompleted ? null : Time.RealPace();
        reading.ContinueWith(_ => Application.Post(() =>
        {
            pace?.Dispose();
            done();
        }), TaskContinuationOptions.ExecuteSynchronously);
    }

    static void Add(object? thing, HashSet<Texture> textures)
    {
        switch (thing)
        {
            case Texture texture: textures.Add(texture); break;
            case Sprite sprite: textures.Add(sprite.Texture); break;
            case SpriteAtlas atlas: textures.UnionWith(atlas.Sprites.Select(sprite => sprite.Texture)); break;
            case SceneNode { ActiveSelf: true } node:
                foreach (var component in node.Components)
                    Add(component is SpriteRenderer renderer ? renderer.Sprite : (component as Graphic)?.MainTexture, textures);
                if (node.ChildCount > 0)
                    foreach (var child in node.ChildList) Add(child, textures);
                break;
        }
    }
}
