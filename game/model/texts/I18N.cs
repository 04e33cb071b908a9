using System.Reflection;

namespace Varnok;

/// <summary>The texts of the game in the player's language.</summary>
public static partial class I18N
{
    static readonly FieldInfo[] languages = typeof(TextRow).GetFields(BindingFlags.Public | BindingFlags.Instance | BindingFlags.DeclaredOnly);

    /// <summary>Sent after the language has changed.</summary>
    public class LanguageChanged : MessageBase;

    public static LangCode Code { get; set; } = LangCode.KO;

    /// <summary>Replaces the codes for line breaks and quotes in all texts. Must run once after each loading of the table.</summary>
    public static void Prepare()
    {
        foreach (var row in GameDB.TextTable.Rows)
            foreach (var language in languages)
                language.SetValue(row, ProcessText((string)language.GetValue(row)!));
    }

    public static string ProcessText(string text) =>
        text.Contains('\\') ? text.Replace("\\r", "\r").Replace("\\n", "\n").Replace("\\\"", "\"") : text;

    public static void ChangeLanguage(LangCode code)
    {
        if (code == Code) return;
        Code = code;
        new LanguageChanged().Dispatch();
    }

    public static bool IsExist(string textId) => GameDB.TextTable.Contains(textId);

    /// <summary>Returns the text in the player's language; the id itself when there is no such text.</summary>
    public static string GetText([Names(NameKind.Text)] string textId)
    {
        if (GameDB.TextTable.Find(textId) is { } row) return SelectLanguage(row);
        LogSystem.Warning("Text not found. " + textId);
        return textId;
    }

    /// <summary>Returns the text with its placeholders "{0}", "{1}" filled.</summary>
    public static string GetFormatText(string textId, params object?[] args) => string.Format(Numbers, GetText(textId), args);

    /// <summary>Returns the text in the player's language, or else in English. Korean, the original language, never falls back.</summary>
    public static string SelectLanguage(TextRow row) =>
        Code == LangCode.KO ? row.KO : FirstFilled(row.In(Code), row.EN, row.English);

    public static QoLocale GetQoLocale(LangCode code) => code switch
    {
        LangCode.KO => QoLocale.KO_KR,
        LangCode.EN => QoLocale.EN_US,
        LangCode.ZH_CN => QoLocale.ZH_CN,
        LangCode.ZH_TW => QoLocale.ZH_TW,
        LangCode.DE => QoLocale.DE_DE,
        LangCode.FR => QoLocale.FR_FR,
        LangCode.ES => QoLocale.ES_ES,
        _ => QoLocale.ETC
    };

    public static LangCode GetSystemLangCode() => Application.Language switch
    {
        SystemLanguage.Korean => LangCode.KO,
        SystemLanguage.ChineseSimplified => LangCode.ZH_CN,
        SystemLanguage.ChineseTraditional => LangCode.ZH_TW,
        SystemLanguage.German => LangCode.DE,
        SystemLanguage.French => LangCode.FR,
        SystemLanguage.Spanish => LangCode.ES,
        _ => LangCode.EN
    };

    static string FirstFilled(string text, string second, string third) => text.Length > 0 ? text : second.Length > 0 ? second : third;
}
