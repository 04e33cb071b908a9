namespace Quorin;

/// <summary>
/// Lists all textures that are loaded when it is created. To find what a screen leaves behind, create one before and one after it, and
/// compare them by <see cref="Diff"/>.
/// </summary>
public class TextureUsage
{
    const float MEGABYTE = 1024 * 1024;

    readonly Dictionary<int, Item> items = [];

    public TextureUsage()
    {
        var textures = new List<Texture>();
        Texture.AllLoaded(textures);
        var spareKey = -1;
        foreach (var texture in textures)
        {
            // Textures that were never drawn have no number on the graphics card, so they get one here.
            var id = items.ContainsKey(texture.DeviceId) ? spareKey-- : texture.DeviceId;
            items[id] = new(id, texture.Name, texture.Width, texture.Height, texture.Bytes, texture is Texture2D ? texture.Format.ToString() : null);
            TotalSize += texture.Bytes;
        }
    }

    public sealed record Item(int Id, string Name, int Width, int Height, long Size, string? Format)
    {
        public float MegaSize => Size / MEGABYTE;

        public override string ToString() => $"{Id} / {Name} / {Width} / {Height} / {Format} / {MegaSize:F2}";
    }

    public IReadOnlyDictionary<int, Item> TextureInfoes => items;
    public long TotalSize { get; }

    /// <summary>Logs all textures, the largest first.</summary>
    public void Dump() => Print([$"Count: {items.Count} / Size: {TotalSize / MEGABYTE:F2}", .. items.Values.OrderByDescending(item => item.Size)]);

    /// <summary>Logs the textures that are in only one of the two lists.</summary>
    public void Diff(TextureUsage rhs) => Print(
    [
        $"Count: {items.Count} / {rhs.items.Count} / {items.Count - rhs.items.Count}",
        $"Size: {TotalSize / MEGABYTE:F2} / {rhs.TotalSize / MEGABYTE:F2} / {(TotalSize - rhs.TotalSize) / MEGABYTE:F3}",
        "LHS: ", .. MissingIn(rhs),
        "RHS: ", .. rhs.MissingIn(this),
    ]);

    IEnumerable<Item> MissingIn(TextureUsage other) => items.Values.Where(item => !other.items.ContainsKey(item.Id));

    static void Print(object[] lines) => EngineConsole.Info(string.Join('\n', lines));
}
