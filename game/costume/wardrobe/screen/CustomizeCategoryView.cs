namespace Varnok;

/// <summary>The header above a group of colours: an icon, given by its path, and a title.</summary>
public class CustomizeCategoryView : ResettableEntity<Transform, string, string>
{
    const string TEMPLATE = "UI/CustomizeCategory";

    [TemplatePool(TEMPLATE, null, "CustomizeCategory")] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Image")] readonly Image image = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Text")] readonly Text text = null!;

    protected override bool OnSetup(Transform parent, string iconPath, string categoryName)
    {
        tr.SetParent(parent, keepWorld: false);
        tr.SetActive(true);
        image.Sprite = Resources.Load<Sprite>(iconPath);
        TextExForLocalize.SetText(text, categoryName);
        return true;
    }

    protected override void OnCleanup() { }
}
