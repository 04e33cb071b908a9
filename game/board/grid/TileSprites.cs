namespace Varnok;

/// <summary>Pictures of pieces by path. Pieces come and go by the hundred, so paths and missing reliefs are remembered.</summary>
static class TileSprites
{
    const string RELIEF_MATERIAL = "Tile/Material/SpriteNormalMat";

    static readonly string[] colors = [.. Enum.GetNames<TileColor>().Select(name => "Tile/Color_" + name)];
    static readonly string[] bombs = [.. Enum.GetNames<BombType>().Select(name => "Tile/Bomb_" + name)];
    static readonly Dictionary<string, string> reliefPaths = [];

    public static string Of(TileColor color) => colors[(int)color];
    public static string Of(BombType type) => bombs[(int)type];

    /// <summary>The material that lights a relief; none while the content has no reliefs.</summary>
    public static Material? FindReliefMaterial() =>
        Resources.Exists(RELIEF_MATERIAL, typeof(Material)) ? Resources.Load<Material>(RELIEF_MATERIAL) : null;

    /// <summary>The relief of a picture; most pictures have none.</summary>
    public static Texture? FindRelief(string path)
    {
        if (!reliefPaths.TryGetValue(path, out var reliefPath))
        {
            reliefPath = path.Replace("Tile/", "Tile/Normal/") + "_normal";
            reliefPaths[path] = reliefPath = Resources.Exists(reliefPath, typeof(Texture)) ? reliefPath : "";
        }
        return reliefPath.Length == 0 ? null : Resources.Load<Texture>(reliefPath);
    }
}
