/*
 * Shows a reward by switching on nodes that the template already holds, one for each item type,
 * and by spawning a view for each costume. The public Show overloads fill in defaults and end in
 * the private one, which sets the properties before DialogModule gets the dialog. OnSetup then
 * hides the whole row and turns on what the reward contains, with UpdateRewardItem handling one
 * item at a time.
 */
namespace Varnok;

/// <summary>Shows the items and costumes of a reward in one row. It doesn't grant them: the caller does.</summary>
public class RewardDialog : Dialog
{
    const string OPEN_SOUND = "PopUpShow01";
    const int ENTRIES_AT_FULL_SIZE = 4;
    const float SHRINK_PER_ENTRY = 0.12f, LEAST_SCALE = 0.4f;

    [Managed] readonly List<CostumeItemView> rewardCostumeViewList = [];

    /// <summary>
    /// Types that get no picture here; null leaves out nothing.
    /// </summary>
    EnumHashSet<ServerItemType>? skipItems;
    Transform rewardsTr = null!;

    public EventRewardDB.Item RewardData { get; private init; } = null!;
    public string Content { get; private init; } = "";

    /// <summary>The label of the button; empty to show no button.</summary>
    public string OkButton { get; private init; } = "";

    public override string TemplateName => "UI/RewardDialog";

    public static RewardDialog Show(EventRewardDB.Item rewardData, string content, string ok, DialogOptions options) =>
        Show(rewardData, null, content, ok, OPEN_SOUND, options);

    public static RewardDialog Show(EventRewardDB.Item rewardData, string content, string ok, string popupOpenSound, DialogOptions options) =>
        Show(rewardData, null, content, ok, popupOpenSound, options);

    public static RewardDialog Show(EventRewardDB.Item rewardData, EnumHashSet<ServerItemType>? skipItems, string content, string ok, DialogOptions options) =>
        Show(rewardData, skipItems, content, ok, OPEN_SOUND, options);

    /// <summary>Finds the label with the amount of an item; null when the dialog can't show that kind.</summary>
    public static Text? FindLabel(Transform rewardsTr, ServerItemType type) => rewardsTr.FindChildByExactPath<Text>($"{type}/Num/Text");

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetText("ContentText", Content);
        SetText("OkButton/Text", OkButton);
        Tr.SetChildActiveByName("OkButton", OkButton.Length > 0);

        var (items, costumes) = (RewardData.ServerItems, RewardData.CostumeItems);
        rewardsTr = Tr.FindChildByName("Rewards")!;
        rewardsTr.SetChildrenActive(false);
        // Up to 4 entries keep the full size, and each further one takes off 0.12: 6 entries give
        // 0.76 and 9 give 0.4, where the scale stays for longer rewards.
        rewardsTr.LocalScale = new(Math.Clamp(1 - SHRINK_PER_ENTRY * (items.Count + costumes.Count - ENTRIES_AT_FULL_SIZE), LEAST_SCALE, 1));
        // The skip list is checked first, so a skipped type stays hidden without a warning. A type
        // that has no node is only logged, and the loop goes on with the other items.
        foreach (var item in items)
            if (skipItems?.Contains(item.Type) != true && !UpdateRewardItem(item))
                LogSystem.Warning("RewardDialog에서 처리할 수 없는 타입의 보상입니다, type=" + item.Type);

        var costumesTr = rewardsTr.FindChildByName<RectTransform>("Costumes")!;
        costumesTr.SetActive(costumes.Count > 0);
        foreach (var costume in costumes) rewardCostumeViewList.Add(CostumeItemView.Spawn(costumesTr, costume));
        return true;
    }

    static RewardDialog Show(
        EventRewardDB.Item rewardData, EnumHashSet<ServerItemType>? skipItems, string content, string ok, string popupOpenSound, DialogOptions options)
    {
        var dialog = new RewardDialog
        {
            RewardData = rewardData, skipItems = skipItems, Content = content, OkButton = ok, PopupOpenSound = popupOpenSound, Options = options,
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    /// <summary>
    /// The order of the cases matters: a time-limited item is caught first, because its amount is
    /// in Minute and not in Count. Of the rest, pieces and event tickets read "x3", anything else a
    /// bare "500".
    /// </summary>
    static string AmountOf(ServerItem item) => item.Type switch
    {
        _ when ServerItemTypeUtil.IsTimeLimited(item.Type) => I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(item.Minute)),
        _ when TownUtility.GetItemFlyTypeFromItemType(item.Type) is TownUtility.ItemFlyType.Item or TownUtility.ItemFlyType.EventTicket => $"x{item.Count}",
        _ => $"{item.Count}",
    };

    /// <summary>
    /// Returns false, with nothing changed, if the template has no label for the type. The nodes
    /// are found by the name of the enum value, so a new type needs a node of that name with
    /// "Num/Text" below it.
    /// </summary>
    bool UpdateRewardItem(ServerItem item)
    {
        if (FindLabel(rewardsTr, item.Type) is not { } label) return false;
        rewardsTr.SetChildActiveByName($"{item.Type}", active: true);
        TextExForLocalize.SetText(label, AmountOf(item));
        return true;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
}
