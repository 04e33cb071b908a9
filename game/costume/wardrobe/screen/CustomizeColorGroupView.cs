namespace Varnok;

/// <summary>The swatches of one colour slot, of which one is marked. A disabled group lies under a cover.</summary>
public class CustomizeColorGroupView : ResettableEntity<Transform, CostumeItemType, bool>
{
    const string TEMPLATE = "UI/CustomizeColorGroup";

    /// <summary>Presets whose name begins so are not for the player.</summary>
    const char HIDDEN_MARK = '#';
    const float NEARLY_CLEAR = 0.05f;

    [TemplatePool(TEMPLATE, null, "CustomizeColorGroup")] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Disabled")] readonly RectTransform disabledCoverTr = null!;

    [Managed] readonly List<CustomizeColorItemView> items = [];

    readonly Selected selectedMsg = new();

    /// <summary>Reused: read it during the dispatch.</summary>
    public class Selected : MessageBase
    {
        public CostumeItemType ItemType;

        /// <summary>None: the character's own colour.</summary>
        public ColorPresetItem? PresetItem;
    }

    public CostumeItemType ItemType { get; private set; }

    /// <summary>The character's own colour shows once: in place of the preset that equals it, else at the end.</summary>
    public void Fill(ColorPreset preset, Color[]? defaultColor)
    {
        var lacksDefault = defaultColor != null;
        foreach (var item in preset.Items)
        {
            if (item.Name?.StartsWith(HIDDEN_MARK) == true) continue;
            if (!IsSame(item, defaultColor)) AddColorItem(item, isDefault: false);
            else if (lacksDefault)
            {
                AddColorItem(item, isDefault: true).SetColor(defaultColor);
                lacksDefault = false;
            }
        }
        if (lacksDefault) AddColorItem(null, isDefault: true).SetColor(defaultColor);
    }

    public CustomizeColorItemView AddColorItem(ColorPresetItem? item, bool isDefault)
    {
        var view = new CustomizeColorItemView { Receiver = this };
        view.Setup(tr, ItemType, item, isDefault);
        items.Add(view);
        disabledCoverTr.SetAsLastSibling();
        return view;
    }

    protected override bool OnSetup(Transform parent, CostumeItemType itemType, bool groupDisabled)
    {
        ItemType = itemType;
        tr.SetParent(parent, keepWorld: false);
        tr.SetActive(true);
        disabledCoverTr.SetActive(groupDisabled);
        return true;
    }

    protected override void OnCleanup() { }

    static bool IsSame(ColorPresetItem item, Color[]? colors) => item.Length == colors?.Length && colors.Index().All(own =>
        item.Get(own.Index) is var other && (other == own.Item || other.a < NEARLY_CLEAR && own.Item.a < NEARLY_CLEAR));

    void DispatchSelected(ColorPresetItem? item)
    {
        selectedMsg.ItemType = ItemType;
        selectedMsg.PresetItem = item;
        selectedMsg.Dispatch();
    }

    [Handler]
    void Handler(CustomizeColorItemView.Selected msg)
    {
        foreach (var view in items) view.IsSelected = view == msg.View;
        DispatchSelected(msg.View.IsDefault ? null : msg.View.PresetItem);
    }

    [Handler]
    void Handler(WardrobeCanvasController.ColorSelected msg)
    {
        if (msg.ItemType != ItemType) return;
        var isOwn = string.IsNullOrEmpty(msg.PresetName);
        foreach (var view in items) view.IsSelected = isOwn ? view.IsDefault : view.PresetItem?.Name == msg.PresetName;
        // A preset that equals the own colour is no choice any more.
        if (!isOwn && items.Exists(view => view is { IsSelected: true, IsDefault: true })) DispatchSelected(null);
    }
}
