/*
 * Runs the gift dialog from its opening to the flight of the items. The Show_ methods build an
 * instance with its init-only data and hand it to DialogModule. OnSetup then picks the table,
 * fills its slots and stores today's slot in todayTr, which the pulse, the check mark and the
 * flights all read. The buttons pass on a confirm type; the caller that waits for input acts on
 * it, and OutAnimation later reads it to decide whether items fly and whether their numbers are
 * doubled.
 */
using System.Collections;
using System.Text.RegularExpressions;

namespace Varnok;

/// <summary>
/// Shows a row of daily gifts: the past days, the gift that was just granted, tomorrow's, and the rest wrapped up. When it closes, today's
/// gift flies to its counters. The dialog itself grants nothing.
/// </summary>
public partial class DailyRewardDialog : Dialog
{
    const string DAILY_REWARD_AD = "DAILY_REWARD_AD";
    const float CHECK_DURATION = 0.3f, FLY_DELAY = 0.2f, FLIGHTS_END_DELAY = 0.1f;

    static readonly Vector2 arrowAnchor = new(1, 0.5f), arrowPosition = new(50, 4);
    static readonly Vector3 pulseScale = new(1.1f, 1.1f, 1);

    [SceneObject("UIRoot/DialogCanvas")] readonly RectTransform canvasTr = null!;

    [Injection] readonly AdModule adModule = null!;

    [Managed] Chore? animChore;
    [Managed] SceneNode? tutorialArrow;

    /// <summary>
    /// Set near the end of OnSetup; the animations must not run before that.
    /// </summary>
    Transform todayTr = null!;

    public enum DailyRewardType { Unknown, FirstDailyReward, BasicDailyReward }

    public DailyRewardType RewardType { get; private init; }

    /// <summary>The day whose gift was just granted.</summary>
    public int LastRewardDayNumber { get; private init; }

    /// <summary>How far the player came in an earlier run of the first days; -1 for none. Coins replace the costumes up to there.</summary>
    public int RewardDayNumberInPast { get; private init; } = -1;
    public BasicDailyRewardTable RewardTable { get; private init; }
    public bool ShowAdButton { get; private init; }

    public override string TemplateName => "UI/AttendanceEventDialog";

    /// <summary>
    /// Tells only that the advert button was the last choice. The caller resets the input when the
    /// advert fails, so that a later Ok does not count as doubled.
    /// </summary>
    bool IsDoubled => ConfirmType == DialogConfirmType.Other;

    public static DailyRewardDialog Show_FirstDailyReward(int lastRewardDayNumber, int rewardDayNumberInPast, bool showAdButton, DialogOptions options) =>
        Show(new()
        {
            RewardType = DailyRewardType.FirstDailyReward, LastRewardDayNumber = lastRewardDayNumber, RewardDayNumberInPast = rewardDayNumberInPast,
            ShowAdButton = showAdButton, Options = options,
        });

    /// <summary>
    /// RewardDayNumberInPast keeps its -1 here, so this row never trades a costume for coins.
    /// </summary>
    public static DailyRewardDialog Show_BasicDailyReward(int lastRewardDayNumber, BasicDailyRewardTable rewardTable, bool showAdButton, DialogOptions options) =>
        Show(new()
        {
            RewardType = DailyRewardType.BasicDailyReward, LastRewardDayNumber = lastRewardDayNumber, RewardTable = rewardTable,
            ShowAdButton = showAdButton, Options = options,
        });

    public int GetDailyRewardTableLength() =>
        RewardType == DailyRewardType.FirstDailyReward ? FirstDailyReward.REWARD_DAY_NUMBER_MAX : BasicDailyReward.REWARD_DAY_NUMBER_MAX;

    protected override bool OnSetup(RectTransform parentTr)
    {
        // Unknown is the enum's zero value, so a dialog built without a type is refused before the
        // base setup runs.
        if (RewardType == DailyRewardType.Unknown || !base.OnSetup(parentTr)) return false;
        var adButtonTr = Tr.FindChildByPath("ButtonArea/AddBonusButton")!;
        // Decided once, at setup. The caller's wish comes first: DailyReward passes false for a
        // gift with a costume.
        var hasAd = ShowAdButton && adModule.IsActive(AdKind.DailyReward) && adModule.IsAvailable(AdKind.DailyReward);
        adButtonTr.SetActive(hasAd);
        if (hasAd && !Tutorial.IsCleared(DAILY_REWARD_AD)) tutorialArrow = HintArrow.Spawn(adButtonTr, arrowAnchor, arrowPosition, HintArrow.LEFT);

        var days = GetDailyRewardTableLength();
        SetText("GuideText/Text", I18N.GetFormatText("desc_dailyBonusDesc", days));
        var tablesTr = Tr.FindChildByPath("Frame/Tables")!;
        tablesTr.SetChildrenActive(false);
        // The enum member's name is part of the node's name, as in FirstDailyRewardTable, so
        // renaming one without the other breaks this lookup.
        var tableTr = tablesTr.FindChildByName($"{RewardType}Table")!;
        tableTr.SetActive(true);
        for (var day = 1; day <= days; day++) SetupSlot(tableTr.FindChildByName($"D{day}")!, day);
        // The clamp keeps the day on an existing slot: in a row of eight, 0 gives D1 and 9 gives
        // D8.
        todayTr = tableTr.FindChildByName($"D{Math.Clamp(LastRewardDayNumber, 1, days)}")!;
        // Must follow the assignment of todayTr, which the pulse scales from its first step.
        animChore = Chore.Execute(Pulse);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        yield return base.InAnimation();
        var check = todayTr.FindChildByName<Image>("Check")!;
        check.SetActive(true);
        SoundModule.PlaySound("RunwayOpen");
        yield return TweenAnimation.Over(CHECK_DURATION, rate => check.FillAmount = Easing.CubicOutIn(rate));
    }

    protected override IEnumerator OutAnimation()
    {
        // A dialog closed without a confirmation, as on a change of the game's state, plays the
        // base animation alone.
        if (!IsClose || !IsConfirmed) yield return Exit.AndContinue(base.OutAnimation());
        Smart.Cleanup(ref tutorialArrow);
        // Cleared only by a doubled gift, so the arrow comes back in later dialogs until the
        // player has used the button once.
        if (IsDoubled) Tutorial.AddCleared(DAILY_REWARD_AD);
        // The flights are collected and started before the base animation, so both run side by
        // side; the wait below covers flights that outlast it.
        var flights = Chore.Execute(TownUtility.ItemFlyChore([.. FlightsOfToday()], FLIGHTS_END_DELAY));
        yield return base.OutAnimation();
        yield return WaitFor.Chore(flights);
        // A costume that was replaced by coins is not found here, so a repeated day opens no
        // costume dialog.
        if (GetRewardItems(LastRewardDayNumber).Find(item => item.Type == ServerItemType.Costume) is { Desc: { } costume })
            CostumeRewardDialog.Show([CostumeItem.FromUniqueKey(costume)], title: null, description: null, DialogOptions.AutoCloseChildDialog);
    }

    static DailyRewardDialog Show(DailyRewardDialog dialog)
    {
        DialogModule.Show(dialog);
        return dialog;
    }

    IEnumerator Pulse()
    {
        // The loop has no end of its own. The scale is normal at 0 seconds, 1.1 at 1 and normal
        // again at 2.
        for (var began = Time.Now;;)
        {
            todayTr.LocalScale = Vector3.Lerp(Vector3.One, pulseScale, Easing.BackOut(Easing.CubicIn(EngineMath.PingPong(Time.Now - began, 1))));
            yield return WaitFor.Update();
        }
    }

    IEnumerable<TownUtility.ItemFlyData> FlightsOfToday()
    {
        var rewardTr = todayTr.FindChildByName("Reward")!;
        for (var i = 0; i < rewardTr.ChildCount; i++)
        {
            var view = rewardTr.GetChild(i);
            // The type comes from the view's name, not from the item, so a view flies only if its
            // name matches a fly type.
            var type = TownUtility.GetItemFlyTypeFromName(view.Name, isTypeTest: true);
            if (!view.Node.ActiveSelf || type == TownUtility.ItemFlyType.Invalid) continue;
            // Created anew in each pass, so each flight's end callback dispatches the message for
            // its own counter.
            var landing = new AttendanceModule.SetTrackModeCall { Value = true, TargetStatusType = TownUtility.GetPlayerStatusTypefromItemFlyType(type) };
            yield return new()
            {
                Type = type, Tr = view, CanvasTr = canvasTr, FlyDelay = FLY_DELAY,
                FuncOnSetup = IsDoubled ? DoubleLabel : null,
                FuncOnEnd = () => landing.Dispatch(),
            };
        }
    }

    /// <summary>
    /// Changes only the text of the flying label, since the items themselves are granted elsewhere.
    /// Text around the digits stays: "x50" becomes "x100".
    /// </summary>
    static void DoubleLabel(Transform copy)
    {
        var label = copy.FindChildByName<Text>("Text")!;
        label.Value = Number().Replace(label.Value, number => $"{2 * long.Parse(number.Value)}");
    }

    /// <summary>
    /// Matches ASCII digits only, which long.Parse can read; \d would also match digits of other
    /// scripts.
    /// </summary>
    [GeneratedRegex("[0-9]+")]
    private static partial Regex Number();

    [Handler("./OkButton")] void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
    /// <summary>
    /// Other makes the caller play the advert before it closes the dialog, whereas Ok lets it close
    /// at once.
    /// </summary>
    [Handler("./AddBonusButton")] void Handler_AddBonusButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Other);

    /// <summary>Closes the dialog when the game changes its state. The player has the gift already, and only misses its flight.</summary>
    [Handler] void Handler(AppStateModule.StateChangeBegin msg) => Close();
}
