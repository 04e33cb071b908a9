namespace Varnok;

/// <summary>Finds the pictures of pieces. It remembers paths and missing relief pictures, because pieces are made by the hundred.</summary>
static class TileSprites
{
    static readonly string[] colors = [.. Enum.GetNames<TileColor>().Select(name => "Tile/Color_" + name)];
    static readonly string[] bombs = [.. Enum.GetNames<BombType>().Select(name => "Tile/Bomb_" + name)];
    static readonly Dictionary<string, string> reliefPaths = [];

    public static string Of(TileColor color) => colors[(int)color];
    public static string Of(BombType type) => bombs[(int)type];

    /// <summary>Returns the material that lights pieces with relief; one serves all, as their relief pictures share a texture.</summary>
    public static Material? MaterialFor(Sprite relief)
    {
        var material = Resources.Load<Material>(TileLight.SPRITE_NORMAL_MAT);
        material?.SetTexture("_NormalTex", relief.Texture);
        return material;
    }

    /// <summary>Loads the relief picture that belongs to a picture; null for most.</summary>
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
