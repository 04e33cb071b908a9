namespace Varnok;

public static class PartsEx
{
    /// <summary>The skin in which a part is drawn. None for no id; an unknown one is an error line.</summary>
    public static string? GetSourceSkin(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        if (GameDB.CharacterPartsTable.Find(id) is { } row) return row.SourceSkin;
        EngineConsole.Error("파츠를 찾을 수 없습니다. " + id);
        return null;
    }
}
