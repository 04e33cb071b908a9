/*
 * Goes over the rows of the text table, then over the labels among the authored nodes. CheckRows
 * holds each language of a row against its EN text: it must not be empty, must have the same
 * placeholders, and must not exceed the length that RoomOf gives. Run then looks up the ids that
 * labels name, and reports a missing one at the label's resource. The limit depends on how an id
 * starts, so renaming a text can change it.
 */
using System.Text.RegularExpressions;

namespace Workbench;

/// <summary>
/// Checks that every text exists in every language, with the same placeholders and short enough for its place, and that every label has
/// its text.
/// </summary>
static partial class TextCheck
{
    /// <summary>How many letters fit on the widest button, and into a speech bubble of a lesson.</summary>
    const int BUTTON = 15, BUBBLE = 100, BUBBLE_KOREAN = 50, BUBBLE_CHINESE = 36;

    [ChecksTables]
    public static void Run(TableProblems problems, AuthoredNodes nodes)
    {
        CheckRows(problems);
        foreach (var (resource, label) in nodes.All<UILocalize>()) CheckLabel(resource, label.TextId);
        foreach (var (resource, label) in nodes.All<UILocalizeFormat>())
            foreach (var id in label.TextIds)
                CheckLabel(resource, id);

        // A label with an empty id passes, as it asks for no text.
        void CheckLabel(string resource, string id) => problems.At(resource, id).Expect(id.Length == 0 || I18N.IsExist(id), "there is no such text");
    }

    static void CheckRows(TableProblems problems)
    {
        foreach (var row in GameDB.TextTable.Rows)
        {
            var at = problems.At("CSV/Text/Text", row.Id);
            var placeholders = PlaceholdersOf(row.EN);
            at.Expect(row.English == row.EN, "English and EN differ");
            foreach (var language in Enum.GetValues<LangCode>())
            {
                var text = row.In(language);
                at.Expect(text.Length > 0, $"{language} is empty");
                at.Expect(PlaceholdersOf(text) == placeholders, $"{language} has other placeholders than EN");
                var room = RoomOf(row.Id, language);
                // Length counts a placeholder as it is written, so "{0}" takes three letters
                // whatever is put in later.
                at.Expect(text.Length <= room, $"{language} has {text.Length} letters, {room} fit");
            }
        }
    }

    /// <summary>
    /// Texts that are neither for buttons nor for lessons get int.MaxValue, which no text exceeds.
    /// Buttons have one limit for all languages.
    /// </summary>
    static int RoomOf(string id, LangCode language)
    {
        if (id.StartsWith("btn_", StringComparison.Ordinal)) return BUTTON;
        if (!id.StartsWith("tutorial_", StringComparison.Ordinal)) return int.MaxValue;
        return language switch { LangCode.KO => BUBBLE_KOREAN, LangCode.ZH_CN or LangCode.ZH_TW => BUBBLE_CHINESE, _ => BUBBLE };
    }

    /// <summary>
    /// Sorting lets a translation change the word order: "{0} of {1}" and "{1}: {0}" both give
    /// "{0}{1}". Repeats are kept, so a text that uses {0} twice differs from one that uses it
    /// once.
    /// </summary>
    static string PlaceholdersOf(string text) => text.Contains('{') ? string.Concat(Placeholder().Matches(text).Select(match => match.Value).Order()) : "";

    [GeneratedRegex(@"\{[^}]*\}")]
    private static partial Regex Placeholder();
}
