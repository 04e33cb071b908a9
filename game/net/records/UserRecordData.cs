namespace Varnok;

/// <summary>How far a player has come with one feat.</summary>
public struct UserRecordData
{
    public UserRecordType Type;
    public int IntArg;
    public string? StringArg;

    /// <summary>Chapter and episode, as in "3_2"; "0_0" is none.</summary>
    public string? EpisodeName
    {
        readonly get => StringArg;
        set
        {
            ParseEpisodeName(value, out var chapter, out var episode);
            StringArg = GetEpisodeName(chapter, episode);
        }
    }

    public static void ParseEpisodeName(string? episodeName, out int chapterNum, out int episodeNum)
    {
        (chapterNum, episodeNum) = (0, 0);
        if (episodeName?.Split('_') is [var first, var second]
            && int.TryParse(first, out var chapter) && int.TryParse(second, out var episode) && chapter != 0 && episode != 0)
            (chapterNum, episodeNum) = (chapter, episode);
    }

    public static string GetEpisodeName(int chapterNum, int episodeNum) => $"{chapterNum}_{episodeNum}";

    public void Clear() => (IntArg, StringArg) = (0, Type == UserRecordType.ClearEpisode ? "0_0" : null);
}
