namespace Varnok;

public static class PartsEx
{
    /// <summary>
    /// Returns the name of the skin that draws a part; null without an id. An unknown id gives null and an error in the log.
    /// </summary>
    public static string? GetSourceSkin(string? id)
    {
        if (string.IsNullOrEmpty(id)) return null;
        if (GameDB.CharacterPartsTable.Find(id) is { } row) return row.SourceSkin;
        EngineConsole.Error("파츠를 찾을 수 없습니다. " + id);
        return null;
    }
}
