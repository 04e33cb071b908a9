namespace Varnok;

/// <summary>Sets texts in the font of the player's language. Every text that players read must be set here.</summary>
public static class TextExForLocalize
{
    /// <summary>The tag of a node whose text keeps its own font.</summary>
    public const string INVARIANT_FONT_TAG = "InvariantFont";

    public static void SetLocalizedText(Text text, string textId) => SetText(text, I18N.GetText(textId));

    public static void SetText(Text text, string value)
    {
        SetLocalizedFont(text);
        text.Value = value;
    }

    public static void SetFormatText(Text text, string format, params object?[] args) => SetText(text, string.Format(I18N.Numbers, format, args));
    public static void SetLocalizedFormatText(Text text, string textId, params object?[] args) => SetText(text, I18N.GetFormatText(textId, args));
    public static void SetLocalizedTimeSpan(Text text, TimeSpan span) => SetText(text, I18N.GetLocalizedTimeSpan(span));
    public static void SetLocalizedTimeSpanShort(Text text, TimeSpan span) => SetText(text, I18N.GetLocalizedTimeSpanShort(span));

    /// <summary>Sets the text like <see cref="SetLocalizedTimeSpanShort"/>, in spite of its name.</summary>
    public static void GetLocalizedTimeSpanShort(Text text, TimeSpan span) => SetLocalizedTimeSpanShort(text, span);
    public static void SetLocalizedTimeSpanForStatus(Text text, TimeSpan span) => SetText(text, I18N.GetLocalizedTimeSpanForStatus(span));

    public static void SetLocalizedFont(Text text)
    {
        if (text.Font is not { IsDynamic: true } || text.Node.Tag == INVARIANT_FONT_TAG) return;
        if (Resources.Load<Font>(I18N.Code is LangCode.KO or LangCode.EN ? "Fonts/Font_BinggraeBold" : "Fonts/Font_NotoSansBold") is { } font) text.Font = font;
    }

    public static void SetInvariantFont(Text text, bool value)
    {
        if (value) text.Node.Tag = INVARIANT_FONT_TAG;
        else if (text.Node.Tag == INVARIANT_FONT_TAG) text.Node.Tag = "";
        else EngineConsole.Warning("Text에 다른 tag가 할당되어 있습니다.");
    }
}
