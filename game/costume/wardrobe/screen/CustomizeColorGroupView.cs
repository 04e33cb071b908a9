namespace Varnok;

/// <summary>The colours to choose from for one part of the body, with the chosen one marked. A disabled group is covered.</summary>
public class CustomizeColorGroupView : ResettableEntity<Transform, CostumeItemType, bool>
{
    const string TEMPLATE = "UI/CustomizeColorGroup";

    /// <summary>Presets whose name begins with this character aren't offered to the player.</summary>
    const char HIDDEN_MARK = '#';
    const float NEARLY_CLEAR = 0.05f;

    [TemplatePool(TEMPLATE, null, "CustomizeColorGroup")] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Disabled")] readonly RectTransform disabledCoverTr = null!;

    [Managed] readonly List<CustomizeColorItemView> items = [];

    readonly Selected selectedMsg = new();

    /// <summary>Sent when the player has chosen a colour. Handlers must not keep the message, as it is reused.</summary>
    public class Selected : MessageBase
    {
        public CostumeItemType ItemType;

        /// <summary>The chosen colour; null for the character's own.</summary>
        public ColorPresetItem? PresetItem;
    }

    public CostumeItemType ItemType { get; private set; }

    /// <summary>Adds all colours. The character's own appears once: in place of an equal preset, otherwise at the end.</summary>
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

    static bool IsSame(ColorPresetItem item, Color[]? colors)
    {
        if (item.Length != colors?.Length) return false;
        for (var i = 0; i < colors.Length; i++)
            if (item.Get(i) is var other && other != colors[i] && (other.a >= NEARLY_CLEAR || colors[i].a >= NEARLY_CLEAR))
                return false;
        return true;
    }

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
        // When the preset has the same colours as the character's own, it no longer counts as chosen.
        if (!isOwn && items.Exists(view => view is { IsSelected: true, IsDefault: true })) DispatchSelected(null);
    }
}
