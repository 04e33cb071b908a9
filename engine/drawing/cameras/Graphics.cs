namespace Engine;

/// <summary>Draws single pictures and renderers by hand, outside of cameras.</summary>
public static class Graphics
{
    static Rect view = new(-1, -1, 2, 2);

    /// <summary>The picture that is drawn into; null draws to the screen.</summary>
    public static RenderTexture? Target { get; set; }

    public static void Clear(Color color) => Painter.Clear(Target.OrNull(), color);

    /// <summary>Sets the part of the world that fills the target.</summary>
    public static void SetView(Rect world) => view = world;

    /// <summary>Fills the target with a picture, coloured by a material.</summary>
    public static void Copy(Texture source, RenderTexture? target, Material? material = null) => Copy(source, new Rect(0, 0, 1, 1), target, material);

    /// <summary>Fills the target with a part of a picture, given in fractions from 0 to 1.</summary>
    public static void Copy(Texture source, Rect part, RenderTexture? target, Material? material = null)
    {
        var list = Painter.Begin(target.OrNull(), Matrix3x2.Identity);
        var corners = list.AddQuads(1, source, material ? material : target ? replace : blend);
        var white = new Color32(255, 255, 255);
        corners[0] = new(new(-1, -1), white, new(part.x, part.y), new(0, 0));
        corners[1] = new(new(-1, 1), white, new(part.x, part.yMax), new(0, 1));
        corners[2] = new(new(1, 1), white, new(part.xMax, part.yMax), new(1, 1));
        corners[3] = new(new(1, -1), white, new(part.xMax, part.y), new(1, 0));
        list.EndPass();
        Painter.Flush();
    }

    /// <summary>Draws what a renderer shows, whether or not its node is active.</summary>
    public static void Draw(Renderer renderer)
    {
        var scale = new Vector2(2 / view.width, 2 / view.height);
        var list = Painter.Begin(Target.OrNull(), Matrix3x2.CreateTranslation(-view.Center) * Matrix3x2.CreateScale(scale));
        ((IDrawn)renderer).Draw(list);
        list.EndPass();
        Painter.Flush();
    }

    /// <summary>
    /// Compiles the programs that draw sprites, figures and masks, and those of some more shaders. To be called while a curtain is closed: without
    /// a graphics card each may take a fifth of a second, which a player would notice at its first use.
    /// </summary>
    public static void PrepareShaders(params ReadOnlySpan<string> more)
    {
        var target = RenderTexture.Temporary(3, 3);
        foreach (var mixesPages in (ReadOnlySpan<bool>)[false, true])
        {
            Painter.Prepare(Shader.Plain, masked: false, mixesPages);
            Painter.Prepare(Shader.Plain, masked: true, mixesPages);
            Painter.Prepare(Shader.Plain, masked: false, mixesPages, target);
        }
        RenderTexture.Release(target);
        foreach (var name in more)
            if (Shader.Find(name) is { } shader)
                Painter.Prepare(shader);
    }

    /// <summary>Compiles the program of one material.</summary>
    public static void Prepare(Material material) => Painter.Prepare(material.Shader);

    // A texture takes over the picture with its transparency; on the screen, the picture is blended with what cameras drew.
    static readonly Material blend = new(Shader.Copy) { HideFlags = HideFlags.KeepLoaded }, replace = MakeReplace();

    static Material MakeReplace()
    {
        var material = new Material(Shader.Copy) { HideFlags = HideFlags.KeepLoaded };
        material.SetInt("_DstBlend", 0);
        material.SetInt("_DstBlendA", 0);
        return material;
    }
}
