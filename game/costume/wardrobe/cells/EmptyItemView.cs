/*
 * Offers "no costume" for one type as a pooled cell. OnSetup picks the picture by body and type. A
 * click only sends Selected to Receiver; the frame changes later, when
 * WardrobeCanvasController.Selected tells what is chosen now.
 */
namespace Varnok;

/// <summary>The first cell in a mannequin's list, which takes off the costume of that type.</summary>
public class EmptyItemView : PoolableEntity<Transform, BodyType, CostumeItemType>
{
    const string TEMPLATE = "Town/EmptyItem";

    [TemplatePool(TEMPLATE, null, "EmptyItem", RegisterDispatcher = true)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Selected")] readonly RectTransform selectedTr = null!;

    readonly Selected selectedMsg = new();

    public object? Receiver;

    /// <summary>Sent when the cell was clicked.</summary>
    public class Selected : MessageBase
    {
        public EmptyItemView View = null!;
    }

    public CostumeItemType ItemType { get; private set; }
    public RectTransform Tr => tr;

    protected override bool OnSetup(Transform parent, BodyType bodyType, CostumeItemType itemType)
    {
        ItemType = itemType;
        tr.SetParent(parent, keepWorld: false);
        tr.SetActive(true);
        // A reused cell may still show the frame of its last use.
        selectedTr.SetActive(false);
        tr.SetChildActiveByName("female", bodyType == BodyType.Female);
        tr.SetChildActiveByName("male", bodyType == BodyType.Male);
        var body = tr.FindChildByName(bodyType == BodyType.Female ? "female" : "male")!;
        // At most one part is on: Jacket shows "top" and turns the other two off, which also
        // clears what an earlier use left.
        body.SetChildActiveByName("head", itemType == CostumeItemType.Cosmetic);
        body.SetChildActiveByName("top", itemType == CostumeItemType.Jacket);
        body.SetChildActiveByName("bottom", itemType == CostumeItemType.Pants);
        return true;
    }

    protected override void OnCleanup() => Receiver = null;

    [Handler("./Collider")]
    void Handler(InputAssistant.PointerClicked msg)
    {
        if (Receiver == null) return;
        SoundModule.PlaySound("ItemTap");
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        selectedMsg.View = this;
        selectedMsg.DispatchTo(Receiver);
    }

    [Handler]
    void Handler(WardrobeCanvasController.Selected msg)
    {
        // The message carries the type separately because an empty item's own type is Unknown.
        // Such an item turns the frame on, and a real costume of this type turns it off.
        if (msg.ItemType == ItemType) selectedTr.SetActive(msg.Item.ItemType == CostumeItemType.Unknown);
    }
}
