namespace Engine;

/// <summary>Reads pictures on other threads before they are seen, so that no frame has to wait for a large page.</summary>
internal static class PictureReading
{
    /// <summary>Reads the pictures of the given things, then calls back on the main thread, in the next frame at the earliest.</summary>
    public static void Finish(IEnumerable<object?> soonSeen, Action done)
    {
        var textures = new HashSet<Texture>();
        foreach (var thing in soonSeen) Add(thing, textures);
        Finish(Read(textures), done);
    }

    /// <summary>Reads the pictures that a node shows once it is switched on; null when all of them are read already.</summary>
    public static AsyncOperation? Begin(SceneNode node)
    {
        var textures = new HashSet<Texture>();
        AddShown(node, textures);
        if (Read(textures) is not { IsCompleted: false } reading) return null;
        var operation = new AsyncOperation();
        Finish(reading, operation.Complete);
        return operation;
    }

    static Task Read(HashSet<Texture> textures) => Task.WhenAll(textures.Select(texture => texture.ReadAhead()));

    static void Finish(Task reading, Action done)
    {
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
            case SceneNode { ActiveSelf: true } node: AddShown(node, textures); break;
            case Skeleton figure:
                foreach (var slot in figure.Slots)
                    if (slot.Attachment is PictureAttachment picture)
                        textures.Add(picture.Sprite.Texture);
                break;
        }
    }

    static void AddShown(SceneNode node, HashSet<Texture> textures)
    {
        foreach (var component in node.Components)
            Add(PictureOf(component), textures);
        if (node.ChildCount == 0) return;
        foreach (var child in node.ChildList) Add(child, textures);
    }

    static object? PictureOf(Component component) => component switch
    {
        SpriteRenderer renderer => renderer.Sprite,
        SkeletonAnimation figure => figure.Skeleton,
        SkeletonGraphic figure => figure.Skeleton,
        Graphic graphic => graphic.MainTexture,
        _ => null,
    };
}
