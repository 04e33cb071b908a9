/*
 * Fills one reusable row view of the mailbox. SetData picks the layout that suits the row, hides
 * the other two and lets ShowAd, ShowGift or ShowHearts fill it. The small helpers at the end look
 * up paths inside SelectedPanel, so that must be set before any of them runs. The advert's updater
 * lives only while the view shows the advert: it is released before new data is shown and when the
 * view goes to the cache.
 */
namespace Varnok;

/// <summary>Shows a row of the mailbox in one of three layouts: for lives from neighbours, for the advert or for a gift.</summary>
public class ListViewMailboxComponent : ListItem<ListViewMailboxDescription>
{
    const string MAIL_AD = "MAIL_AD";

    AdInfoUpdater? adInfoUpdater;

    public RectTransform HeartLayout { get; set; } = null!;
    public RectTransform AdLayout { get; set; } = null!;
    public RectTransform MailLayout { get; set; } = null!;

    /// <summary>The picture from which lives fly to their counter.</summary>
    public RectTransform Heart { get; set; } = null!;

    /// <summary>The picture from which gifts fly to their counters.</summary>
    public Image MailIcon { get; set; } = null!;

    public Color TextColor { get; set; }
    public Color ExpiredTextColor { get; set; }

    /// <summary>The layout that is visible.</summary>
    [RunTimeOnly] public RectTransform SelectedPanel { get; private set; } = null!;

    public override void SetData(ListViewMailboxDescription data)
    {
        // The view may have shown the advert before, and its updater must not go on working on a
        // row that now shows something else.
        ReleaseAd();
        SelectedPanel = data.IsAdItem ? AdLayout : data.Mail != null ? MailLayout : HeartLayout;
        foreach (var layout in (RectTransform[])[HeartLayout, AdLayout, MailLayout]) layout.SetActive(layout == SelectedPanel);
        if (data.IsAdItem) ShowAd();
        else if (data.Mail != null) ShowGift(data);
        else ShowHearts(data);
        // Puts the panel back in place at full opacity, as an earlier row may have slid out in
        // this view.
        SlideOut(0);
    }

    public override void MovedToCache() => ReleaseAd();

    /// <param name="part">How far the row is on its way: 0 is its place, 1 is gone.</param>
    public void SlideOut(float part)
    {
        const float WAY = 0.7f;
        // At part 0.5 a panel 500 wide stands at -175 with half its opacity. At part 1 it has
        // moved only 350, but is fully transparent.
        SelectedPanel.AnchoredPosition = SelectedPanel.AnchoredPosition with { X = -part * WAY * SelectedPanel.Rect.width };
        SelectedPanel.GetComponent<CanvasGroup>()!.Alpha = 1 - part;
    }

    /// <summary>
    /// Call only while the view shows the advert, as the arrow is looked up in the visible layout.
    /// </summary>
    public void ClearAdTutorial()
    {
        Tutorial.AddCleared(MAIL_AD);
        PointAtAd();
    }

    void ShowAd()
    {
        adInfoUpdater = AdInfoUpdater.Create(AdKind.MailBox, Find<RectTransform>("Hints/AdInfoBubble"), Find<UIEffect>("WatchButton"));
        PointAtAd();
    }

    void PointAtAd() => Show("Hints/ArrowAnchor", !Tutorial.IsCleared(MAIL_AD));
    void ReleaseAd() => Smart.Cleanup(ref adInfoUpdater);

    void ShowGift(ListViewMailboxDescription data)
    {
        var (item, isExpired) = (data.Item, data.IsExpired);
        var isCostume = item?.Type == ServerItemType.Costume;
        Show("Expired", isExpired);
        Write("Title", data.SenderName);
        Write("Message", data.Text);
        // Of the two time texts at most one is filled; both stay empty for a mail that can't
        // expire.
        Write("TimeLeft", isExpired ? "" : data.TimeLeftText);
        Write("TimeOver", isExpired ? data.TimeLeftText : "");
        Find<Text>("Message").Color = isExpired ? ExpiredTextColor : TextColor;

        // Also true for a costume until its picture arrives, after which the row has to be set
        // again.
        Show("NoItem", data.Icon == null);
        ShowIcon(MailIcon, isCostume ? null : data.Icon);
        ShowIcon(Find<Image>("CostumeIcon"), isCostume ? data.Icon : null);
        Write("Count", item == null || isCostume ? "" : CountText(item));

        // An expired mail without an attachment keeps the confirm button, labelled as a plain OK,
        // and can't be deleted here.
        var isWaste = isExpired && item != null;
        Show("DeleteButton", isWaste);
        Show("ConfirmButton", !isWaste);
        Write("ConfirmButton/Text", I18N.GetText(item == null ? "btn_ok" : "btn_receive"));

        void ShowIcon(Image image, Sprite? sprite)
        {
            image.Sprite = sprite;
            // The effect's material is on the picture only while the effect is enabled, so a view
            // reused for a valid gift loses it again.
            image.GetComponent<UIEffect>()!.Enabled = isExpired;
            image.SetActive(sprite != null);
        }
    }

    /// <summary>
    /// Coins show the bare number, as in "100"; timed items show their minutes as a time span;
    /// others get an x, as in "x3".
    /// </summary>
    static string CountText(ServerItem item) => item.Type is ServerItemType.CashCoin or ServerItemType.FreeCoin ? $"{item.Count}"
        : ServerItemTypeUtil.IsTimeLimited(item.Type) ? I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(item.Minute))
        : $"x{item.Count}";

    void ShowHearts(ListViewMailboxDescription data)
    {
        var isAsking = data.MailType == MailType.HeartAsking;
        // Goes through all the places, not just the filled ones, to hide those left from an
        // earlier row. With three pictures, Sender1 to Sender3 show and the last two are hidden.
        for (var slot = 0; slot < ListViewMailboxDescription.MAX_SENDERS; slot++)
        {
            Find<Image>($"Line/Sender{slot + 1}/Picture").Sprite = data.Sprites.ElementAtOrDefault(slot);
            Show($"Line/Sender{slot + 1}", slot < data.Sprites.Count);
        }
        Write("Line/Message", data.Text);
        Write("Count", $"{data.Mails.Count}");
        Show("Heart", !isAsking);
        Show("Confirm", !isAsking);
        Show("Request", isAsking);
        Show("Give", isAsking);
    }

    /// <summary>
    /// The path must exist in the visible layout: a missing child gives null despite the return
    /// type.
    /// </summary>
    T Find<T>(string path) where T : Component => SelectedPanel.FindChildByPath<T>(path)!;
    void Show(string path, bool isShown) => SelectedPanel.SetChildActiveByPath(path, isShown);
    void Write(string path, string text) => TextExForLocalize.SetText(Find<Text>(path), text);
}
