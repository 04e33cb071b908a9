namespace Varnok;

/// <summary>How far the player has come with one type of action.</summary>
public struct UserRecordData
{
    public UserRecordType Type;
    public int IntArg;
    public string? StringArg;

    /// <summary>The chapter and episode, such as "3_2"; "0_0" for none.</summary>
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

    /// <summary>Returns the name of the episode before this one; "0_0" before the very first.</summary>
    public static string GetPrevEpisodeName(int chapterNum, int episodeNum)
    {
        if (episodeNum >= 2) return GetEpisodeName(chapterNum, episodeNum - 1);
        return chapterNum <= 1 ? GetEpisodeName(0, 0) : GetEpisodeName(chapterNum - 1, EpisodeCountOf(chapterNum - 1));
    }

    /// <summary>Converts a name to the episode's number, counted through all chapters from 1; 0 for none.</summary>
    public static int ConvertEpisodeNameToInt(string? episodeName)
    {
        ParseEpisodeName(episodeName, out var chapter, out var episode);
        for (var earlier = 1; earlier < chapter; earlier++) episode += EpisodeCountOf(earlier);
        return episode;
    }

    static int EpisodeCountOf(int chapterNum) => StoryQuestDB.Data.ElementAtOrDefault(chapterNum - 1)?.Count ?? 0;

    public void Clear() => (IntArg, StringArg) = (0, Type == UserRecordType.ClearEpisode ? "0_0" : null);
}
