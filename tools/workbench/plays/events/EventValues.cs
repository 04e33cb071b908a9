using Services;

namespace Workbench;

/// <summary>The values that play scripts can expect of events.</summary>
static class EventValues
{
    [PlayWith("events")]
    static void Events(PlayHead head, bool isMet) => head.Config.TryAdd(EventCalendar.NO_EVENTS, $"{!isMet}");

    [PlayValue("boxes")] static int Boxes() => GameSystem.FindModule<MagicBoxEventModule>()?.BonusLevelClamped ?? 0;
    [PlayValue("special-costume")] static string SpecialCostume() => Special.IsEventOn() ? Special.EventId : "none";
    [PlayValue("special-wins")] static int SpecialWins() => Special.StageClearCount;
    [PlayValue("tailor-wins")] static int TailorWins() => GameSystem.FindModule<TailorClassEventModule>()!.TailorClassWinCount;
    [PlayValue("design-pieces")] static int DesignPieces() => Design?.RemainUsedBombCount ?? 0;
    [PlayValue("design-gifts")] static int DesignGifts() => Design?.GainRewardCount ?? 0;

    /// <summary>The worth of all design pieces ever won, left or spent, which shows whether any are lost or doubled.</summary>
    [PlayValue("design-worth")]
    static int DesignWorth() => Design is not { } days ? 0 : days.RemainUsedBombCount + CostumeDesignEventModule.COSTUME_DESIGN_COST
        * (Enumerable.Range(1, CostumeDesignEventModule.SLOT_COUNT).Sum(days.GetSlotStep) + CostumeDesignEventModule.COMPLETE_STEP * days.GainRewardCount);

    /// <summary>How much of the season shop's last box is paid, in percent.</summary>
    [PlayValue("season-box")] static int SeasonBox() => HalloweenEventDialogV2.Halloween2019Progress;

    /// <summary>How many of the costumes that events give or sell the player owns.</summary>
    [PlayValue("event-costumes")]
    static int EventCostumes() => EventRewardDB.Items.Values.SelectMany(kinds => kinds.Values).SelectMany(reward => reward.CostumeItems)
        .Union(SeasonCatalogue.EVENT_ITEMS.Values.SelectMany(bundle => bundle.Items)).Count(CostumeStorage.CollectCostumes.Contains);

    static SpecialCostumeEventModule Special => GameSystem.FindModule<SpecialCostumeEventModule>()!;
    static CostumeDesignEventModule? Design => GameSystem.FindModule<CostumeDesignEventModule>();
}
