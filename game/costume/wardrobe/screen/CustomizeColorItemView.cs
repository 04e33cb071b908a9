/*
 * Shows one or two colours as a clickable cell and reports a click to the group that made it.
 * CustomizeColorGroupView sets Receiver, calls Setup and may then replace the preset's colours
 * through SetColor, which has to come after Setup because Setup paints the preset. A click doesn't
 * mark the cell by itself: the group answers Selected by setting IsSelected on all its cells.
 */
namespace Varnok;

/// <summary>A colour to choose, or a pair of colours.</summary>
public class CustomizeColorItemView : ResettableEntity<Transform, CostumeItemType, ColorPresetItem?, bool>
{
    const string TEMPLATE = "UI/CustomizeColorItem";

    [TemplatePool(TEMPLATE, null, "CustomizeColorItem", RegisterDispatcher = true)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Select")] readonly RectTransform selectTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Color1")] readonly Image color1Image = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Color2")] readonly Image color2Image = null!;

    readonly Selected selectedMsg = new();

    /// <summary>Sent when the colour was clicked.</summary>
    public class Selected : MessageBase
    {
        public CustomizeColorItemView View = null!;
    }

    public required object Receiver { get; init; }
    public RectTransform Tr => tr;
    public CostumeItemType ItemType { get; private set; }
    public ColorPresetItem? PresetItem { get; private set; }

    /// <summary>Whether this is the character's own colour.</summary>
    public bool IsDefault { get; private set; }
    public bool IsSelected { get => selectTr.Node.ActiveSelf; set => selectTr.SetActive(value); }

    /// <summary>
    /// Shows as many swatches as there are colours: none for an empty span, both for two. Colours
    /// past the second are ignored.
    /// </summary>
    public void SetColor(ReadOnlySpan<Color> colors)
    {
        color1Image.SetActive(colors.Length > 0);
        color2Image.SetActive(colors.Length > 1);
        if (colors.Length > 0) color1Image.Color = colors[0];
        if (colors.Length > 1) color2Image.Color = colors[1];
    }

    protected override bool OnSetup(Transform parent, CostumeItemType itemType, ColorPresetItem? presetItem, bool isDefault)
    {
        ItemType = itemType;
        PresetItem = presetItem;
        IsDefault = isDefault;
        IsSelected = false;
        tr.SetParent(parent, keepWorld: false);
        tr.SetActive(true);
        // Without a preset the array is empty and both swatches stay hidden until the caller
        // passes the character's own colours to SetColor.
        var colors = new Color[presetItem?.Length ?? 0];
        for (var i = 0; i < colors.Length; i++) colors[i] = presetItem!.Get(i);
        SetColor(colors);
        return true;
    }

    protected override void OnCleanup() { }

    [Handler("./Collider")]
    void Handler(InputAssistant.PointerClicked msg)
    {
        SoundModule.PlaySound("ItemTap");
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        selectedMsg.View = this;
        // Goes to the owning group alone, since the handler of any other group would clear its own
        // marks on receiving it.
        selectedMsg.DispatchTo(Receiver);
    }
}
