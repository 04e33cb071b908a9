namespace Varnok;

/// <summary>The base of dialogs with a title and a text, which are shown in the font of the player's language.</summary>
public abstract class TextDialogBase : Dialog
{
    public string Title { get; set; } = "";
    public string Content { get; set; } = "";

    protected RectTransform? TitleTr { get; private set; }
    protected Text? TitleText { get; private set; }
    protected RectTransform? ContentTr { get; private set; }
    protected Text? ContentText { get; private set; }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        TitleTr = Tr.FindChildByName("TitleText") as RectTransform;
        TitleText = TitleTr?.GetComponent<Text>();
        ContentTr = Tr.FindChildByName("ContentText") as RectTransform;
        ContentText = ContentTr?.GetComponent<Text>();
        SetTitle(Title);
        if (ContentText) TextExForLocalize.SetText(ContentText, Content);
        return true;
    }

    /// <summary>Shows the title; without one, its ribbon is hidden too.</summary>
    void SetTitle(string title)
    {
        (Tr.FindChildByName("TitleTab") ?? TitleTr).SetActive(title.Length > 0);
        if (TitleText) TextExForLocalize.SetText(TitleText, title);
    }

    /// <summary>Sets the label of a button, or hides the button when the label is empty.</summary>
    protected void SetButton(string name, string label)
    {
        if (Tr.FindChildByPath(name) is not { } button) return;
        button.SetActive(label.Length > 0);
        if (label.Length > 0 && button.FindChildByName<Text>("Text") is { } text) TextExForLocalize.SetText(text, label);
    }
}
