namespace Varnok;

/// <summary>A block of text that takes as much room as it needs, up to a maximum.</summary>
public class TextContent : DialogContent
{
    const string TEMPLATE = "DialogTextContent";

    [TemplatePool(TEMPLATE)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE)] readonly Text text = null!;
    [TemplatePool(TEMPLATE)] readonly LayoutOption option = null!;

    public string Text { get; set; } = "";
    public float MaxWidth { get; set; } = 400;
    public float MaxHeight { get; set; } = 200;

    protected override bool OnSetup(RectTransform parent)
    {
        tr.SetActive(true);
        tr.SetParent(parent, false);
        TextExForLocalize.SetText(text, Text);
        option.SetMaxSize(MaxWidth, MaxHeight);
        return true;
    }

    protected override void OnCleanup() { }
}
