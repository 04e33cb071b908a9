namespace Varnok;

/// <summary>The header above a group of colours. Its set-up takes the path of the icon and the id of the title.</summary>
public class CustomizeCategoryView : ResettableEntity<Transform, string, string>
{
    const string TEMPLATE = "UI/CustomizeCategory";

    [TemplatePool(TEMPLATE, null, "CustomizeCategory", RegisterDispatcher = true)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Image")] readonly Image image = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Text")] readonly UILocalize text = null!;

    protected override bool OnSetup(Transform parent, string iconPath, string textId)
    {
        tr.SetParent(parent, keepWorld: false);
        tr.SetActive(true);
        image.Sprite = Resources.Load<Sprite>(iconPath);
        text.SetText(textId);
        return true;
    }

    protected override void OnCleanup() { }

    [Handler("./Collider")] void Handler(InputAssistant.PointerClicked msg) => EngineConsole.Info("카테고리 선택됨");
}
