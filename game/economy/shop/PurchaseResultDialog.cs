/*
 * Collects amounts by item type and shows a group of the template for each one that isn't 0. The
 * static Show methods fill a new dialog from a product, a reward or single numbers, and all end in
 * the private Show, which sets the options and opens it. The named properties and the setters of
 * PayItemRow and RewardItem write to the same dictionary through the indexer, so a later write
 * replaces an earlier one. OnSetup reads the dictionary once, so amounts must be set before the
 * dialog is shown.
 */
namespace Varnok;

/// <summary>Shows what a purchase or a gift has brought. It gives nothing itself.</summary>
public class PurchaseResultDialog : Dialog
{
    /// <summary>
    /// Up to this many groups stand in one row; more are split over two.
    /// </summary>
    const int LONGEST_ROW = 5;
    const float LONE_SCALE = 1.35f;

    /// <summary>The goods with their groups in the template, and whether they count for the choice of the frame.</summary>
    static readonly (ServerItemType Type, string Group, bool IsCounted)[] goods =
    [
        (ServerItemType.Coin, "RewardCoin", true),
        (ServerItemType.InfiniteHeart, "InfinityHeart", true),
        (ServerItemType.EventTicket, "EventTicket", true),
        (ServerItemType.BoosterRocketAndButterfly, "RocketAndButterfly", true),
        (ServerItemType.BoosterBomb, "Bomb", true),
        (ServerItemType.BoosterCube, "Cube", true),
        (ServerItemType.Eraser, "Eraser", true),
        (ServerItemType.Scissors, "Scissors", false),
        (ServerItemType.Hammer, "Hammer", false),
        (ServerItemType.InfiniteBoosterRnB, "InfiniteBoosterRnB", false),
        (ServerItemType.InfiniteBoosterBomb, "InfiniteBoosterBomb", false),
        (ServerItemType.InfiniteBoosterCube, "InfiniteBoosterCube", false),
        (ServerItemType.SeasonCoin, "SeasonCoin", false),
    ];

    /// <summary>
    /// A missing type counts as 0, so only what was brought needs an entry.
    /// </summary>
    readonly Dictionary<ServerItemType, int> amounts = [];

    public int Coin { get => this[ServerItemType.Coin]; set => this[ServerItemType.Coin] = value; }
    public int InfiniteHeart { get => this[ServerItemType.InfiniteHeart]; set => this[ServerItemType.InfiniteHeart] = value; }
    public int EventTicket { get => this[ServerItemType.EventTicket]; set => this[ServerItemType.EventTicket] = value; }
    public int RocketAndButterfly { get => this[ServerItemType.BoosterRocketAndButterfly]; set => this[ServerItemType.BoosterRocketAndButterfly] = value; }
    public int Bomb { get => this[ServerItemType.BoosterBomb]; set => this[ServerItemType.BoosterBomb] = value; }
    public int Cube { get => this[ServerItemType.BoosterCube]; set => this[ServerItemType.BoosterCube] = value; }
    public int Eraser { get => this[ServerItemType.Eraser]; set => this[ServerItemType.Eraser] = value; }
    public int Scissors { get => this[ServerItemType.Scissors]; set => this[ServerItemType.Scissors] = value; }
    public int Hammer { get => this[ServerItemType.Hammer]; set => this[ServerItemType.Hammer] = value; }
    public int InfiniteBoosterRnB { get => this[ServerItemType.InfiniteBoosterRnB]; set => this[ServerItemType.InfiniteBoosterRnB] = value; }
    public int InfiniteBoosterBomb { get => this[ServerItemType.InfiniteBoosterBomb]; set => this[ServerItemType.InfiniteBoosterBomb] = value; }
    public int InfiniteBoosterCube { get => this[ServerItemType.InfiniteBoosterCube]; set => this[ServerItemType.InfiniteBoosterCube] = value; }
    public int SeasonCoin { get => this[ServerItemType.SeasonCoin]; set => this[ServerItemType.SeasonCoin] = value; }

    /// <summary>The product that was bought. Setting it takes over its amounts, except for the coins.</summary>
    public PayItemRow? PayItemRow
    {
        get;
        set
        {
            field = value;
            if (value == null) return;
            // Adds to what is already there: types that the product lacks keep their amounts, and
            // null clears none.
            foreach (var (type, count) in value.GoodsBesideCoins()) this[type] = count;
        }
    }

    /// <summary>The reward that was given. Setting it takes over its amounts; of two items of a kind, the later one counts.</summary>
    public EventRewardDB.Item? RewardItem
    {
        get;
        set
        {
            field = value;
            // Takes over types without a group as well. They stay in the dictionary but are not
            // shown.
            foreach (var item in value?.ServerItems ?? []) this[item.Type] = item.Count;
        }
    }

    public override string TemplateName => "UI/PurchaseResultDialog";

    int this[ServerItemType type] { get => amounts.GetValueOrDefault(type); set => amounts[type] = value; }

    /// <summary>
    /// Tells callers whether a type has a group here, since OnSetup passes over the others in
    /// silence.
    /// </summary>
    public static bool CanShow(ServerItemType type) => goods.Any(good => good.Type == type);

    public static PurchaseResultDialog Show(PayItemRow payItemRow, DialogOptions options) => Show(payItemRow, payItemRow.TotalCoin, options);
    /// <summary>
    /// Takes the coins separately because they can differ from the row's total: a piggy bank brings
    /// what was saved in it.
    /// </summary>
    public static PurchaseResultDialog Show(PayItemRow payItemRow, int coin, DialogOptions options) =>
        Show(new PurchaseResultDialog { PayItemRow = payItemRow, Coin = coin }, options);

    public static PurchaseResultDialog Show(EventRewardDB.Item rewardItem, DialogOptions options) =>
        Show(new PurchaseResultDialog { RewardItem = rewardItem }, options);

    /// <param name="infinityHeart">The minutes for which lives are free.</param>
    public static PurchaseResultDialog Show(int coin, int infinityHeart, int eventTicket, int rocketAndButterfly, int bomb, int cube, int eraser,
        int scissors, int hammer, DialogOptions options) => Show(new PurchaseResultDialog
        {
            Coin = coin,
            InfiniteHeart = infinityHeart,
            EventTicket = eventTicket,
            RocketAndButterfly = rocketAndButterfly,
            Bomb = bomb,
            Cube = cube,
            Eraser = eraser,
            Scissors = scissors,
            Hammer = hammer,
        }, options);

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        // Counts kinds, not pieces: 500 coins and 3 bombs make 2.
        var shown = goods.Count(good => this[good.Type] != 0);
        foreach (var (type, name, _) in goods)
        {
            // Each name in the table must exist in the template, even for goods that stay hidden,
            // because the lookup expects a result.
            var group = Tr.FindChildByName(name)!;
            group.SetActive(this[type] != 0);
            // A single kind is enlarged to fill the space. With two or more, the scale is set back
            // to 1.
            group.LocalScale = new(shown == 1 ? LONE_SCALE : 1);
            TextExForLocalize.SetText(group.FindChildByName<Text>("Text")!, ItemAmount.Of(type, this[type]));
        }
        // Above five kinds, half of them rounded up go into the first row: 6 give 3 columns, 7
        // give (7 + 1) / 2 = 4, so rows of 4 and 3. With nothing to show, the grid still gets 1
        // column.
        Tr.FindChildByName<GridLayout>("Goods")!.Columns = shown <= LONGEST_ROW ? Math.Max(shown, 1) : (shown + 1) / 2;

        // Exactly one of the three frames is active, chosen by the counted kinds alone. Coins, a
        // bomb and a hammer show 3 groups, but the hammer isn't counted, so 2 remain and Reward2
        // appears. None or one gives Reward1, five or more Reward3.
        var counted = goods.Count(good => good.IsCounted && this[good.Type] != 0);
        Tr.SetChildActiveByName("Reward1", counted < 2);
        Tr.SetChildActiveByName("Reward2", counted is >= 2 and <= 4);
        Tr.SetChildActiveByName("Reward3", counted > 4);
        // Only a product row gives the title of a purchase. Rewards and the overload with single
        // numbers set no row and get the title of a gift.
        TextExForLocalize.SetLocalizedText(Tr.FindChildByName<Text>("TitleText")!, PayItemRow != null ? "dialog_buySuccess" : "dialog_eventReward");
        return true;
    }

    /// <summary>
    /// The options are set before DialogModule gets the dialog, so they already hold when it opens.
    /// The dialog is returned so that callers can wait for its end.
    /// </summary>
    static PurchaseResultDialog Show(PurchaseResultDialog dialog, DialogOptions options)
    {
        dialog.Options = options;
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>
    /// Confirming only ends the dialog; sequences that wait for it to close go on from there.
    /// </summary>
    [Handler("./OkButton")]
    void Handler(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
}
