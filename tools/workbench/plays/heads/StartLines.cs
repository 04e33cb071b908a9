/*
 * Turns head lines into entries of the PlayHead, which take effect later; only the language
 * touches the saves, through a preparation.
 */
namespace Workbench;

/// <summary>The head lines of play scripts that say where, when and how a play starts.</summary>
static class StartLines
{
    [PlayHeadLine("scene")]
    static void Scene(PlayLine line, PlayHead head) => head.Scene = line.Text("the name of a scene");

    [PlayHeadLine("clock")]
    static void Clock(PlayLine line, PlayHead head) => head.Clock = line.Date();

    [PlayHeadLine("config")]
    static void Config(PlayLine line, PlayHead head)
    {
        // Only the first '=' divides, so "A=b=c" gives the key A with the value "b=c"; "A=" gives
        // an empty value, and "=b" is refused.
        if (line.Rest.Split('=', 2, StringSplitOptions.TrimEntries) is not [{ Length: > 0 } key, var value]) throw line.Wants("KEY=VALUE");
        head.Config[key] = value;
    }

    [PlayHeadLine("language")]
    static void Language(PlayLine line, PlayHead head)
    {
        // The name must match exactly, case included, as it is saved as plain text.
        if (!Enum.GetNames<LangCode>().Contains(line.Rest)) throw line.Wants($"one of {string.Join(", ", Enum.GetNames<LangCode>())}");
        head.Prepare(() =>
        {
            BasicStorage.LangCode = line.Rest;
            StorageModule.SaveNow<BasicStorage>();
        });
    }

    [PlayHeadLine("with")]
    static void With(PlayLine line, PlayHead head)
    {
        if (line.Words.Length == 0) throw line.Wants("what the play meets");
        foreach (var word in line.Words)
        {
            if (!PlayWords<PlayWithAttribute>.All.ContainsKey(word))
                throw line.Wrong($"nothing to meet is called '{word}'; {PlayWords<PlayWithAttribute>.Known}");
            // The word is only noted here: PlayHead.ArrangeWords acts on it once all head lines
            // are read, so "account" may come after "with".
            head.Met[word] = line;
        }
    }
}
