/*
 * Setup takes pooled template parts, places them under the given rectangle and fills them from the
 * two properties, which must therefore be set beforehand.
 */
namespace Varnok;

/// <summary>A block of content with a picture and a text.</summary>
public class IconTitleContent : DialogContent
{
    const string TEMPLATE = "DialogIconTitleContent";

    [TemplatePool(TEMPLATE)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Image")] readonly Image image = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Image")] readonly AspectFitter aspectRatioFitter = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Text")] readonly Text text = null!;

    /// <summary>The path of the picture.</summary>
    public string Image { get; set; } = "";
    public string Text { get; set; } = "";

    protected override bool OnSetup(RectTransform parent)
    {
        tr.SetActive(true);
        tr.SetParent(parent, false);
        var sprite = Resources.Load<Sprite>(Image);
        // Without a sprite the image is switched off, so that a picture left from an earlier use
        // of the template doesn't show.
        image.Enabled = sprite;
        if (sprite)
        {
            image.Sprite = sprite;
            // A sprite of 200 by 100 gives a ratio of 2.
            aspectRatioFitter.Ratio = sprite.Rect.width / sprite.Rect.height;
        }
        TextExForLocalize.SetText(text, Text);
        return true;
    }

    protected override void OnCleanup() { }
}
