namespace Varnok;

/// <summary>Shows a friend in the list: with a box to check or, in grey, with the time until the friend can be chosen again.</summary>
public class FriendComponent : ScriptComponent
{
    HeartTransferFriendSlot? slotInfo;
    int shownSeconds;

    /// <summary>Sent when a friend can be chosen again while the list is open.</summary>
    public class BecameReady : MessageBase;

    public Image Picture { get; set; } = null!;
    public Text NameText { get; set; } = null!;
    public Text Level { get; set; } = null!;
    public Text TimeLeft { get; set; } = null!;
    public RectTransform FrameDisable { get; set; } = null!;
    public RectTransform Border { get; set; } = null!;
    public RectTransform CheckButton { get; set; } = null!;
    public RectTransform CheckImage { get; set; } = null!;

    /// <summary>Shows this friend; null leaves the place empty.</summary>
    public void Setup(HeartTransferFriendSlot? slot)
    {
        slotInfo = slot;
        Node.SetActive(slot != null);
        if (slot == null) return;
        Picture.Sprite = slot.Picture;
        TextExForLocalize.SetText(NameText, slot.Name);
        TextExForLocalize.SetText(Level, $"Lv.{slot.Level - 1}");
        UpdateEnable(slot);
    }

    public void ToggleChecked()
    {
        if (slotInfo is not { IsReady: true } slot) return;
        slot.IsChecked = !slot.IsChecked;
        UpdateEnable(slot);
    }

    protected override void OnUpdate()
    {
        if (slotInfo == null || shownSeconds == 0 || shownSeconds == HeartTransfer.GetChargeRemainTime(slotInfo.LastTransferTime)) return;
        UpdateEnable(slotInfo);
        if (shownSeconds == 0) new BecameReady().Dispatch();
    }

    void UpdateEnable(HeartTransferFriendSlot slot)
    {
        shownSeconds = HeartTransfer.GetChargeRemainTime(slot.LastTransferTime);
        var isReady = shownSeconds == 0;
        FrameDisable.SetActive(!isReady);
        TimeLeft.SetActive(!isReady);
        Border.SetActive(isReady);
        CheckButton.SetActive(isReady);
        CheckImage.SetActive(isReady && slot.IsChecked);
        TextExForLocalize.SetText(TimeLeft, HeartTransfer.GetChargeRemainTimeString(slot.LastTransferTime));
    }
}
