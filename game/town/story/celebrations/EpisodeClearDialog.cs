/*
 * Shows what an episode has brought, and sends the gifts to their counters when the player taps.
 * OnSetup makes a view for each gift and costume, ShowContents starts the fireworks, pops up the
 * reward and scrolls the costumes, and HideContents fades it all out. A tap starts PlayItemFly,
 * which passes the tap on to the base class only at its end. The views and fireworks are kept in
 * lists, which OnCleanup empties.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// Celebrates the end of an episode with fireworks, its gift and new costumes. The player has the gift already; a click lets it fly to the
/// counters.
/// </summary>
public class EpisodeClearDialog : EpisodeDialog
{
    const string REWARD_COIN_COUNT_TEXT = "{0}", REWARD_BOOSTER_COUNT_TEXT = "x {0}";
    const float REWARD_ANIMATION_DELAY = 0.2f, AUTO_SCROLLING_DURATION = 2.5f, DIALOG_OUT_DURATION = 0.4f;
    const float FLY_END_DELAY = 0.5f, AFTER_FLY_DELAY = 0.3f;
    const float EFFECT_SCALE_FACTOR = 100;

    /// <summary>Where fireworks burst, as shares of the window from its middle: in the upper corners, away from the gifts.</summary>
    static readonly Vector2 effectNearest = new(0.25f, 0.25f), effectFarthest = new(0.42f, 0.4f);

    /// <summary>The hidden children of "Reward" that are copied for a gift.</summary>
    static readonly Dictionary<ServerItemType, string> rewardItemTemplates = new()
    {
        [ServerItemType.Coin] = "Coin",
        [ServerItemType.BoosterRocketAndButterfly] = "Booster_1",
        [ServerItemType.BoosterBomb] = "Booster_2",
        [ServerItemType.BoosterCube] = "Booster_3",
        [ServerItemType.Eraser] = "Eraser",
        [ServerItemType.Scissors] = "Scissors",
        [ServerItemType.Hammer] = "Hammer",
        [ServerItemType.InfiniteHeart] = "InfiniteHeart",
        [ServerItemType.EventTicket] = "EventTicket",
        [ServerItemType.InfiniteBoosterRnB] = "InfiniteBooster_1",
        [ServerItemType.InfiniteBoosterBomb] = "InfiniteBooster_2",
        [ServerItemType.InfiniteBoosterCube] = "InfiniteBooster_3",
    };

    /// <summary>
    /// The type is kept beside the view because it decides later which counter the gift flies to.
    /// </summary>
    readonly List<(ServerItemType Type, RectTransform View)> rewardItems = [];
    readonly List<CostumeItemView> costumeViews = [];

    /// <summary>The fireworks that are running. Each ends by itself, and then leaves this list.</summary>
    readonly List<FXPlayer> fxList = [];

    /// <summary>
    /// Kept by itself so that a drag can stop the scrolling but not the fireworks. It is null until
    /// the reward has popped up.
    /// </summary>
    Chore? autoScrollChore;

    /// <summary>Stops the costumes from scrolling by themselves, because the player has started to drag them.</summary>
    public class StopAutoScrollCall : MessageBase;

    public ClearRewardDB.RewardData Reward { get; init; }
    public override string TemplateName => "UI/EpisodeClearDialog";

    Transform RewardTr => Tr.FindChildByName("Reward")!;

    /// <summary>
    /// Tells beforehand whether AddRewardItemView can show a type; for others that method logs an
    /// error and adds nothing.
    /// </summary>
    public static bool CanShow(ServerItemType type) => rewardItemTemplates.ContainsKey(type);

    public static EpisodeClearDialog Show(ClearRewardDB.RewardData reward, DialogOptions options)
    {
        var dialog = new EpisodeClearDialog { Reward = reward, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>
    /// Returns the costumes that an episode has brought the player, except for animals, a single character or everybody. Of those that a
    /// scene offers, only the chosen one is a gift.
    /// </summary>
    public static IEnumerable<CostumeItem> CostumesOf(int chapter, int episode) =>
        from entry in CostumeTimeline.Items
        let quest = GameDB.QuestTable.Find(entry.QuestId)
        where quest != null && (quest.ChapterNum, quest.EpisodeNum) == (chapter, episode) && IsWorthShowing(entry.Item) && IsOwned(entry.Item)
        select entry.Item;

    public void AddRewardItemView(ServerItemType type, string text)
    {
        if (!rewardItemTemplates.TryGetValue(type, out var name))
        {
            EngineConsole.Error("UI에 표시할 수 없는 아이템 타입 입니다, type = " + type);
            return;
        }
        // The copied child is hidden, and so is its copy until it is activated below.
        var view = EngineObject.Instantiate(RewardTr.FindChildByExactPath<RectTransform>(name)!, Tr.FindChildByPath("Item/Content")!);
        TextExForLocalize.SetText(view.FindChildByName<Text>("Value")!, text);
        view.SetActive(true);
        rewardItems.Add((type, view));
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        foreach (var item in ClearRewardDB.ConvertToServerItems(Reward)) AddRewardItemView(item.Type, AmountOf(item));
        var strip = Tr.FindChildByPath<RectTransform>("Costume/Content")!;
        foreach (var costume in CostumesOf(Reward.ChapterNum, Reward.EpisodeNum))
        {
            var view = CostumeItemView.Spawn(strip, costume);
            // Makes a click on the costume arrive at this dialog, where it counts as a tap.
            view.Receiver = this;
            costumeViews.Add(view);
        }
        // Without costumes, the empty strip is switched off.
        RewardTr.SetChildActiveByName("Costume", costumeViews.Count > 0);
        return true;
    }

    protected override void OnCleanup()
    {
        // Needed here too, for a dialog that is cleaned up without HideContents. After that
        // method, the list is normally empty and this does nothing.
        EndFireworks();
        foreach (var view in costumeViews) view.Cleanup();
        costumeViews.Clear();
        foreach (var (_, view) in rewardItems) TransformEx.Destroy(view);
        rewardItems.Clear();
        base.OnCleanup();
    }

    protected override IEnumerator ShowContents()
    {
        TownHud.SetVisible(Tag, isVisible: false);
        SoundModule.PlaySound("EpisodeComplete_jingle");
        RewardTr.SetActive(false);
        Tr.SetChildActiveByName("Cover", active: true);
        // Runs beside the steps below. PlayEffect loops without end, so waiting for it would stop
        // the reward from appearing.
        chores.ExecuteAndAdd(PlayEffect);
        // A reward without an id has nothing to pop up: its panel stays hidden and the delay is
        // skipped.
        if (!string.IsNullOrEmpty(Reward.Id))
        {
            yield return WaitFor.GameSeconds(REWARD_ANIMATION_DELAY);
            yield return PopUp(RewardTr);
        }
        autoScrollChore = chores.ExecuteAndAdd(PlayAutoScroll);
        Tr.SetChildActiveByName("Cover", active: false);
    }

    protected override IEnumerator HideContents()
    {
        yield return TweenAnimation.Play(TweenAnimation.Fade(Tr.GetComponent<CanvasGroup>()!, from: 1, to: 0, DIALOG_OUT_DURATION, Easing.QuadIn));
        // The fireworks are on a canvas of their own choosing and not under this dialog's
        // CanvasGroup, so the fade doesn't reach them and they are ended by hand.
        EndFireworks();
    }

    protected override void OnTapped() => chores.ExecuteAndAdd(PlayItemFly);

    /// <summary>
    /// Leaves out costumes whose wearer is unknown, shares clothes with others, or has neither a
    /// female nor a male body. Jackets and pants are judged by their own part, cosmetics by hair
    /// and accessory, where one exclusive part is enough to drop the item. Other types pass, as
    /// does a cosmetic without details.
    /// </summary>
    static bool IsWorthShowing(CostumeItem item)
    {
        if (GameDB.CharacterTable.Find(item.CharacterId!) is not { } wearer || (wearer.Specialty & CharacterSpecialty.CostumeShareable) != 0) return false;
        var rig = RigDB.GetRow(wearer.Rig);
        if (rig.Info.BodyType is not (BodyType.Female or BodyType.Male)) return false;
        return item.ItemType switch
        {
            CostumeItemType.Jacket or CostumeItemType.Pants => !IsExclusive(item.CostumeId),
            CostumeItemType.Cosmetic when rig.GetCosmeticInfo(item.CostumeId) is { } look => !IsExclusive(look.Hair) && !IsExclusive(look.Accessory),
            _ => true,
        };

        // A part that is missing from the table counts as not exclusive.
        static bool IsExclusive(string? partId) => GameDB.CharacterPartsTable.Find(partId ?? "") is { } part && (part.Specialty & PartsSpecialty.Exclusive) != 0;
    }

    /// <summary>
    /// Without a wardrobe module the state is null, which differs from Collected, so nothing counts
    /// as owned.
    /// </summary>
    static bool IsOwned(CostumeItem item) => CostumeState.Collected
        == GameSystem.FindModule<WardrobeModule>()?.GetState(item, item.CharacterId!, withReserved: true, withDefaultCostume: true);

    /// <summary>
    /// The count of a timed gift is in minutes, so 90 becomes a time span of an hour and a half.
    /// Otherwise 500 coins read "500", and 3 hammers "x 3".
    /// </summary>
    static string AmountOf(ServerItem item) => ServerItemTypeUtil.IsTimeLimited(item.Type)
        ? I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(item.Count))
        : string.Format(item.Type == ServerItemType.Coin ? REWARD_COIN_COUNT_TEXT : REWARD_BOOSTER_COUNT_TEXT, item.Count);

    IEnumerator PlayEffect()
    {
        while (true)
        {
            Fireworks.Fire(SpawnFirework);
            yield return WaitFor.Seconds(EngineRandom.ForLooks.Range(0.1f, 1.5f));
        }
    }

    FXPlayer SpawnFirework(string name)
    {
        var chance = EngineRandom.ForLooks;
        // Picks the left or right corner; the height is always above the middle.
        var side = chance.Range(0, 2) == 0 ? -1 : 1;
        var share = new Vector2(side * chance.Range(effectNearest.X, effectFarthest.X), chance.Range(effectNearest.Y, effectFarthest.Y));
        // In a window of 1000 x 2000, the share (-0.3, 0.3) gives the place (-300, 600), up on the
        // left.
        var place = new Vector3(share * Tr.Rect.Size, 0);
        var firework = FXPlayer.Spawn(name, place, angle: 0, EFFECT_SCALE_FACTOR, "UIRoot/DialogCanvas");
        fxList.Add(firework);
        firework.SetActionOnCleanup(() => fxList.Remove(firework));
        // One above the dialog's own order, so that the fireworks are drawn in front of it.
        firework.SetSortingOrder(canvas.SortingOrder + 1);
        return firework;
    }

    void EndFireworks()
    {
        // Goes through a copy, because each cleanup removes its firework from the list, and
        // changing a list during its own foreach throws.
        foreach (var firework in fxList.ToList()) firework.Cleanup();
    }

    IEnumerator PlayAutoScroll()
    {
        var strip = RewardTr.FindChildByName<ScrollRect>("Costume")!;
        return TweenAnimation.Over(AUTO_SCROLLING_DURATION, rate => strip.HorizontalPosition = rate);
    }

    IEnumerator PlayItemFly()
    {
        // Registered first, so that the usual response to a tap still follows if the flight fails.
        yield return AtEnd.GoOn(base.OnTapped);
        Tr.SetChildActiveByName("Notice", active: false);

        // The title makes room for the counters to which the gifts fly.
        chores.ExecuteAndAdd(PutAway, TitleTr);
        yield return TownUtility.ItemFlyChore(rewardItems.ConvertAll(item => FlightOf(item.Type, item.View)), FLY_END_DELAY);
        yield return WaitFor.GameSeconds(AFTER_FLY_DELAY);
    }

    /// <summary>
    /// Gifts of the type Item fly to the menu, all others to the status bar. The amount is hidden
    /// at the start so that only the icon travels, and the counter catches up when it lands, since
    /// the player already owns the gift.
    /// </summary>
    TownUtility.ItemFlyData FlightOf(ServerItemType itemType, RectTransform view)
    {
        var type = TownUtility.GetItemFlyTypeFromItemType(itemType);
        return new()
        {
            Type = type,
            Tr = view.FindChildByName("Icon")!,
            CanvasTr = (type == TownUtility.ItemFlyType.Item ? menuCanvas : statusCanvas).Transform,
            SkipRestoreTrVisibleStatus = true,
            FuncOnBegin = () => view.SetChildActiveByName("Value", active: false),
            FuncOnEnd = () => TownUtility.LetCounterFollow(type),
        };
    }

    [Handler] void Handler(StopAutoScrollCall call) => autoScrollChore.SafeCancel();
    /// <summary>
    /// Costumes and their scroll area catch clicks themselves, so both handlers pass them on as
    /// taps on the dialog.
    /// </summary>
    [Handler] void Handler(CostumeItemView.Selected msg) => Tap();
    [Handler("./Costume")] void Handler_Costume(InputAssistant.PointerClicked msg) => Tap();
}
