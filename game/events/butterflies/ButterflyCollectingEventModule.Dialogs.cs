/*
 * Leads the player through the hunt's dialogs, from the first cutscene to the payment at the end.
 * An OpenDialogReq enters here and goes to Conclude when the hunt is over, and otherwise to
 * ShowDialogChore, which picks the progress bar or the ranking. The path depends on two saved
 * counts: CollectedCount is what the player has, LastCheckedCount what was last shown. Dialogs
 * animate from the second to the first, so MarkCountAsSeen, which makes them equal, must come
 * after the counts have been handed over.
 */
using System.Collections;

namespace Varnok;

// The part of the module with the dialogs and cutscenes of the butterfly hunt, from the introduction to the final reward.
public partial class ButterflyCollectingEventModule
{
    const string START_CUTSCENE = "tc_butterflyGathering_start", END_CUTSCENE = "tc_butterflyGathering_end";
    const string TAG = nameof(ButterflyCollectingEventModule);
    const float REWARD_PAUSE = 0.3f;

    [SceneObject("UIRoot/PlayerStatusCanvas")] readonly RectTransform itemFlyCanvasTr = null!;
    [Managed] Chore? rewardChore;

    /// <summary>
    /// Makes the dialog open by itself at least on the first request of each UTC day, and again
    /// whenever butterflies were added.
    /// </summary>
    bool HasNews => CollectedCount > LastCheckedCount
        || BasicStorage.LastButterflyCollectingEventDialogDisplayedTime.Date != timeModule.UniversalTime.Date;

    /// <summary>Shows the dialog with the podium, which explains what the ranking is for.</summary>
    public Dialog ShowRules(string ok, bool hideCloseButton, DialogOptions options)
    {
        var dialog = ShowEventDialog(I18N.GetText("desc_butterflyCollectionReward_3"), ok, options);
        dialog.SetRankingMode(isRanking: true, hideCloseButton);
        return dialog;
    }

    /// <summary>Shows and pays the reward for the player's rank, and deletes the data of the butterfly hunt.</summary>
    public IEnumerator FinishEvent()
    {
        EventRewardDB.Item? reward = null;
        if (HasTakenPart)
        {
            // UpdateRanking gives the player's row the last seen count, so the present count must
            // be set after it for the right rank.
            UpdateRanking();
            RankCollectedCount();
            // Ranks 1 to 3 have rewards of their own, 4 to 10 share the fourth, and from 11 on
            // this is null.
            reward = GetRewardData(EventRanking.Get(USER_ID).Rank);
        }
        if (reward is { Id: not null })
        {
            var content = I18N.GetText("desc_butterflyCollectionReward_5");
            yield return RewardDialog.Show(reward, content, I18N.GetText("desc_specialLevel_04"), EventNotices.INFO_OPTIONS).WaitForClose();
        }
        // Checked again because the data may have been cleared while the dialog was open; nothing
        // is paid then. The payment comes before ClearEventData, which deletes the EventId used
        // here.
        if (IsEventActivated && reward is { Id: not null }) EventRewards.Grant(EventId, reward);
        ClearEventData();
        stateChangedMsg.Dispatch();
    }

    ButterflyCollectingEventDialog ShowEventDialog(string content, string ok, DialogOptions options) =>
        ButterflyCollectingEventDialog.Show(content, EventEndDateUtc, I18N.GetText("desc_butterflyCollectionReward_2"), ok, options);

    [RequestHandler]
    IEnumerator Handler(OpenDialogReq request)
    {
        var isOver = IsOver;
        // For a hunt that isn't over, FinishOnly stops the check before CheckEvent, which could
        // otherwise start a new hunt. Manual replaces the need for news, but not the need for a
        // hunt.
        var isShown = isOver || !request.FinishOnly && CheckEvent() && (request.Manual || HasNews);
        if (isShown) yield return isOver ? Conclude() : ShowDialogChore();
        request.ReplyResult(isShown);
    }

    IEnumerator Conclude()
    {
        yield return EventNotices.PlayCutscene(END_CUTSCENE, this);
        if (HasTakenPart)
        {
            // IsExistReward below looks up the player's row, so the ranking must be filled with
            // the present count first. ShowRankingDialog later sets the row back to the last seen
            // count, to let it climb in view.
            UpdateRanking();
            RankCollectedCount();
            yield return ShowEnterRankingDialog(IsExistReward ? I18N.GetText("desc_advertise_08") : I18N.GetText("btn_ok"));
            yield return ShowRankingDialog();
        }
        else yield return EventNotices.Tell("desc_butterflyCollectionEnd_1", "desc_butterflyCollectionEnd_2", DialogOptions.AutoClose);
        yield return FinishEvent();
    }

    IEnumerator ShowDialogChore()
    {
        // Decided by the seen count: with 4 seen and 12 collected, the player still gets the bar
        // and the lives before the ranking.
        yield return LastCheckedCount >= ENTER_RANKING_COUNT ? ShowRankingDialog() : ShowWarmUpDialog();
        // MarkCountAsSeen sends no message, although it can move the state from Enter to Ranking.
        stateChangedMsg.Dispatch();
        BasicStorage.LastButterflyCollectingEventDialogDisplayedTime = timeModule.UniversalTime;
        StorageModule.Save<BasicStorage>();
    }

    IEnumerator ShowWarmUpDialog()
    {
        // Plays once for each hunt. CheckEvent also compares this ID, so that a finished hunt
        // isn't started again from the schedule.
        if (BasicStorage.LastCutscenePlayedButterflyCollectingEventId != EventId)
        {
            yield return EventNotices.PlayCutscene(START_CUTSCENE, this);
            BasicStorage.LastCutscenePlayedButterflyCollectingEventId = EventId;
            StorageModule.Save<BasicStorage>();
        }
        var content = I18N.GetFormatText("desc_butterflyCollectionReward_4", ENTER_RANKING_COUNT);
        var dialog = ShowEventDialog(content, I18N.GetText("btn_ok"), EventNotices.INFO_OPTIONS);
        dialog.SetRankingMode(isRanking: false, hideCloseButton: true);
        // Needs the old LastCheckedCount, so it must run before MarkCountAsSeen.
        dialog.CountUp(LastCheckedCount, CollectedCount, ENTER_RANKING_COUNT);
        yield return dialog.WaitForClosing();
        if (!HasTakenPart)
        {
            MarkCountAsSeen();
            yield break;
        }

        rewardChore = Chore.Create(ProcessReward(dialog.HeartTr));
        // Attached before the chore is waited for, and releases the lock that ProcessReward takes
        // under the same TAG.
        rewardChore.OnFinished += _ => PlayerStatus.Unlock(TAG);
        yield return WaitFor.Chore(rewardChore);
        yield return ShowEnterRankingDialog(I18N.GetText("btn_showRanking"));
        yield return ShowRankingDialog();
    }

    /// <summary>Pays the unlimited lives, and shows a heart that flies to the status bar, where they appear when it arrives.</summary>
    IEnumerator ProcessReward(Transform heartTr)
    {
        PlayerStatus.LockOverDialogs(TAG);
        var lives = EntitySystem.Get<HeartStatus>();
        // Holds the display at the lives from before the payment, so the gain doesn't show until
        // the heart lands and FuncOnEnd turns tracking on again.
        lives?.SetTrackMode(isTrackMode: false, Heart.CurrentState);
        // Pays and saves before the flight, so the reward doesn't depend on the animation reaching
        // its end.
        MarkCountAsSeen();
        var heart = new TownUtility.ItemFlyData
        {
            Type = TownUtility.ItemFlyType.Heart,
            Tr = heartTr,
            CanvasTr = itemFlyCanvasTr,
            KeepTrVisibleStatus = true,
            FuncOnEnd = () => lives?.SetTrackMode(isTrackMode: true),
        };
        yield return TownUtility.ItemFlyChore(heart, REWARD_PAUSE);
    }

    /// <summary>Explains the ranking. Opens as a child, as the hunt may have been opened from the dialog before a stage.</summary>
    IEnumerator ShowEnterRankingDialog(string ok) => ShowRules(ok, hideCloseButton: true, DialogOptions.AutoCloseChildDialog).WaitForClose();

    IEnumerator ShowRankingDialog()
    {
        // With 12 seen and 15 collected, the row opens at 12 and climbs to 15 once the dialog is
        // open. After the warm-up dialog both counts are already equal, and the row keeps its
        // score.
        UpdateRanking();
        var dialog = ButterflyCollectingEventRankingDialog.Show(EventNotices.INFO_OPTIONS);
        yield return dialog.WaitForOpen();
        RankCollectedCount();
        // Also pays the unlimited lives when the hunt ended before the player had seen the tenth
        // butterfly, as Conclude skips the warm-up dialog.
        MarkCountAsSeen();
        yield return dialog.WaitForClose();
    }
}
