/*
 * Draws one row of the ranking list, from its setup to the moves and pulses that follow a new
 * score. OnSetup fills a view from the given row and puts it in its place, and OnCleanup lets go
 * of it. Info and Order may differ for a while: Change stores new data at once and has Pulse
 * redraw the numbers, but the view keeps its place until the dialog calls Animate. The picture
 * starts as what ShowFace picks; a photo from the dialog or a later download replaces it through
 * ApplyThumbnail.
 */
using System.Collections;

namespace Varnok;

/// <summary>The view of one row in the ranking of the butterfly hunt.</summary>
public class ButterflyCollectingEventRankingItem : ResettableEntity<ButterflyCollectingEventRankingDialog, RankingInfo>
{
    const string TEMPLATE = "UI/ButterflyCollectingEventRankingItem";
    const int MEDALS = 3, FACE_OFFSET = 12;
    const float CHANGE_DELAY = 0.1f, PULSE_SECONDS = 0.3f, PULSE_SCALE = 1.3f, BUBBLE_SCALE = 0.777f;

    static readonly Vector3 bubbleOffset = new(0.015f, 0.015f, 0);

    [TemplatePool(TEMPLATE)] readonly RectTransform tr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/UserName")] readonly Text userNameText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/RankText")] readonly Text rankText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/CountText")] readonly Text countText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/Rank")] readonly RectTransform rankTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/Reward")] readonly RectTransform rewardTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/PlayerIcon")] readonly RectTransform playerIconTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/UserIcon")] readonly RectTransform userIconTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/FriendIcon")] readonly RectTransform snsIconTr = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Contents/FriendIcon/Image")] readonly Image snsImage = null!;

    [Injection] readonly MailModule mailModule = null!;
    [Injection] readonly SnsImageDownloader snsImageDownloader = null!;
    /// <summary>
    /// Moving and pulsing run as separate chores, so that a row can change its numbers while it is
    /// on its way.
    /// </summary>
    [Managed] Chore? animationChore;
    [Managed] Chore? changeChore;

    /// <summary>The latest data of the row. The view may still be moving to its place.</summary>
    public RankingInfo Info { get; private set; }

    /// <summary>The place in the list where the view is, or to which it is moving.</summary>
    public int Order { get; private set; }

    public bool IsPlayer => Info.Id == ButterflyCollectingEventModule.USER_ID;
    public bool IsMoving => animationChore is { IsExecuting: true };
    public RectTransform Tr => tr;
    public float Height => tr.Rect.height;

    /// <summary>The distance from the top of the list to the top of the view.</summary>
    public float Top { get => -tr.AnchoredPosition.Y; set => tr.AnchoredPosition = new(0, -value); }

    /// <summary>
    /// Looked up anew on each read. It is null for rivals who are not friends, and also when the
    /// profile of a friend or the player is not found, so callers need a fallback.
    /// </summary>
    LuskModule.FacebookUserInfo? Profile => IsPlayer ? mailModule.LuskUser : Info.IsFriend ? mailModule.FindLuskFriendByQosn(Info.Id) : null;

    public void Animate(int order, float seconds)
    {
        // Order names the goal from the start of the move, so the dialog can look up rows by place
        // while they still move. A second call cancels the first move and goes on from the height
        // reached. With rows 80 high, order 4 ends at a Top of 320.
        Order = order;
        float from = Top, to = Height * order;
        animationChore.SafeCancel();
        animationChore = Chore.Execute(TweenAnimation.Over(seconds, share => Top = float.Lerp(from, to, Easing.CircInOut(share))));
    }

    /// <summary>Shows the row's new numbers, with a pulse for each that has changed.</summary>
    public void Change(RankingInfo info)
    {
        var before = Info;
        Info = info;
        // Cancelling a pulse that is still in its delay loses no numbers, as ShowNumbers reads the
        // latest Info when the new delay is over.
        changeChore.SafeCancel();
        changeChore = Chore.Execute(Pulse(isRankNew: info.Rank != before.Rank, isScoreNew: info.Score != before.Score));
    }

    public void ApplyThumbnail(Sprite? sprite)
    {
        playerIconTr.SetActive(false);
        userIconTr.SetActive(false);
        snsIconTr.SetActive(true);
        snsImage.Sprite = sprite;
    }

    protected override bool OnSetup(ButterflyCollectingEventRankingDialog parentDialog, RankingInfo info)
    {
        // Info must be set first, since IsPlayer and Profile read it.
        Info = info;
        Order = info.Order;
        tr.Node.Name = IsPlayer ? "Player" : "Rival";
        tr.SetParent(parentDialog.ListTr, false);
        tr.SetActive(true);
        // A pulse that was cut short can leave the numbers enlarged on a view that is used again.
        tr.LocalScale = rankText.Transform.LocalScale = countText.Transform.LocalScale = Vector3.One;
        tr.SizeDelta = tr.SizeDelta with { X = 0 };
        Top = Height * Order;
        DispatcherNodeComponent.Register(tr, this);

        tr.SetChildActiveByName("Background", !IsPlayer);
        tr.SetChildActiveByName("PlayerBackground", IsPlayer);
        var name = Profile?.DisplayName ?? (IsPlayer ? I18N.GetText("desc_butterflyCollectionPlayer_2") : info.DisplayName);
        TextExForLocalize.SetText(userNameText, name ?? "");
        ShowFace();
        ShowNumbers();
        return true;
    }

    protected override void OnCleanup()
    {
        DispatcherNodeComponent.Unregister(tr, this);
        snsImage.Sprite = null;
    }

    void ShowFace()
    {
        // A friend without a known profile or picture gets the anonymous icon rather than one of
        // the drawn faces. The handler for downloaded images replaces it once the picture arrives.
        if (Profile != null || Info.IsFriend)
        {
            ShowProfilePicture(Profile is { } profile ? snsImageDownloader.Find(SnsImageDownloader.SnsType.Facebook, profile.SubId) : null);
            return;
        }
        snsIconTr.SetActive(false);
        playerIconTr.SetActive(IsPlayer);
        userIconTr.SetActive(!IsPlayer);
        // The face follows from the name, so a rival looks the same each time. "Bo" gives 12 + 66
        // + 111 = 189, which with 8 faces would be child 5; a missing name counts as empty.
        var face = (FACE_OFFSET + (Info.DisplayName ?? "").Sum(letter => letter)) % userIconTr.ChildCount;
        userIconTr.ShowOnlyChild(userIconTr.GetChild(face).Name);
    }

    void ShowProfilePicture(Texture? picture) => ApplyThumbnail(picture is { } texture
        ? Sprite.Create(texture, new(0, 0, texture.Width, texture.Height), pivot: new(0.5f))
        : Resources.Load<Sprite>("UI/Icons/facebook_anonymous"));

    void ShowNumbers()
    {
        // Expects a calculated rank, from 1 up. Rank 2 hides the text and shows "Rank_2" and
        // "Reward2", on two rows if they tie; rank 7 shows its number on the normal or the
        // player's plate.
        var hasMedal = Info.Rank <= MEDALS;
        rankText.Value = $"{Info.Rank}";
        rankText.SetActive(!hasMedal);
        countText.Value = $"{Info.Score}";
        rankTr.ShowOnlyChild(hasMedal ? $"Rank_{Info.Rank}" : IsPlayer ? "Rank_player" : "Rank_normal");
        rewardTr.SetActive(ButterflyCollectingEventModule.IsRewarded(Info.Rank));
        rewardTr.ShowOnlyChild(hasMedal ? $"Reward{Info.Rank}" : "Reward_normal");
    }

    IEnumerator Pulse(bool isRankNew, bool isScoreNew)
    {
        yield return WaitFor.Seconds(CHANGE_DELAY);
        ShowNumbers();
        yield return TweenAnimation.Over(PULSE_SECONDS, share =>
        {
            // PingPong runs from 0 to 0.5 and back, so the doubled value peaks at half time and
            // the scale goes from 1 to 1.3 and back to 1. Both texts are set on each step, which
            // also brings back one that an earlier pulse left enlarged.
            var scale = float.Lerp(1, PULSE_SCALE, Easing.BackOut(2 * EngineMath.PingPong(share, 0.5f)));
            rankText.Transform.LocalScale = new(isRankNew ? scale : 1);
            countText.Transform.LocalScale = new(isScoreNew ? scale : 1);
        });
    }

    [Handler("./Reward")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (ButterflyCollectingEventModule.GetRewardData(Info.Rank) is not { ServerItems.Count: > 0 } reward) return;
        RewardBubble.Show(new()
        {
            RewardItems = reward.ServerItems,
            Style = RewardBubble.Style.Side,
            TipDir = RewardBubble.TipDir.Left,
            Position = rewardTr.Position + bubbleOffset,
            Scale = BUBBLE_SCALE,
        });
    }

    [Handler]
    void Handler(SnsImageDownloader.ImageDownloaded msg)
    {
        // The message may concern someone else's picture, so each row compares the ID with its own
        // profile.
        if (Profile is { } profile && profile.SubId == msg.Info.SnsId) ShowProfilePicture(msg.Texture);
    }
}
