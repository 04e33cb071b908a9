namespace Varnok;

/// <summary>Pictures of pieces by path. Pieces come and go by the hundred, so paths and missing reliefs are remembered.</summary>
static class TileSprites
{
    static readonly string[] colors = [.. Enum.GetNames<TileColor>().Select(name => "Tile/Color_" + name)];
    static readonly string[] bombs = [.. Enum.GetNames<BombType>().Select(name => "Tile/Bomb_" + name)];
    static readonly Dictionary<string, string> reliefPaths = [];

    public static string Of(TileColor color) => colors[(int)color];
    public static string Of(BombType type) => bombs[(int)type];

    /// <summary>The material that lights a relief. All reliefs lie on one page.</summary>
    public static Material? MaterialFor(Sprite relief)
    {
        var material = Resources.Load<Material>(TileLight.SPRITE_NORMAL_MAT);
        material?.SetTexture("_NormalTex", relief.Texture);
        return material;
    }

    /// <summary>The relief of a picture; most pictures have none.</summary>
    public static Sprite? FindRelief(string path)
    {
        if (!reliefPaths.TryGetValue(path, out var reliefPath))
        {
            reliefPath = path.Replace("Tile/", "Tile/Normal/") + "_normal";
            reliefPaths[path] = reliefPath = Resources.Exists(reliefPath, typeof(Sprite)) ? reliefPath : "";
        }
        return reliefPath.Length == 0 ? null : Resources.Load<Sprite>(reliefPath);
    }
}
