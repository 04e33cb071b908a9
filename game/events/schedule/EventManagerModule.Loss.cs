/*
 * Answers a query about leaving a stage by checking the active events and writing one warning into
 * the query itself.
 */
namespace Varnok;

public partial class EventManagerModule
{
    /// <summary>Asks whether leaving this stage now loses something of an event, and how to warn the player.</summary>
    public class CheckEventProgressLossQuery : QueryBase
    {
        public StageData StageData = null!;
        public bool IsExistsLoss;
        public string TextId = "";
        public List<InfoBubble.IconInfo> IconInfos = [];
    }

    [Handler]
    bool Handler(CheckEventProgressLossQuery query)
    {
        var play = query.StageData;
        var isMain = play.PlayInfo.Kind == StageKind.Main;
        var losesFilm = play.PlayInfo.IsNonstopStage() && NonstopEventDataManager.HasLevelsToLose();
        var losesButterflies = isMain && play.UsedButterflyCountOnStage > 0
            && GetActiveEvent<ButterflyCollectingEventModule>()?.IsEventInProgress() == true;
        var losesBombs = isMain && GetActiveEvent<CostumeDesignEventModule>() is { IsEventInProgress: true, UsedBombCountOnStage: > 0 };
        // Unlike butterflies and special pieces, open boxes are at stake in every kind of stage,
        // not just main ones.
        var boxes = GetActiveEvent<MagicBoxEventModule>() is { IsEventInProgress: true } box ? box.BonusLevelClamped : 0;

        // Only the first loss that applies is named, so with open boxes and used butterflies the
        // player reads about the boxes alone.
        query.TextId = boxes > 0 ? "desc_boxMagicLosing_1"
            : losesButterflies ? "desc_butterflyLosing_1"
            : losesBombs ? "desc_makingCostumeDesign_8"
            : losesFilm ? "studioStageFail_2"
            : "";
        query.IsExistsLoss = query.TextId.Length > 0;
        // The count is clamped, so a streak of 7 shows 5.
        if (boxes > 0) query.IconInfos = [new("MagicBox", $"{boxes}")];
        return true;
    }
}
