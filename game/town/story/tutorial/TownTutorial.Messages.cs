namespace Varnok;

public partial class TownTutorial
{
    /// <summary>The steps; their names are saved.</summary>
    public enum Kind
    {
        None,
        FirstCutscene,
        FirstCutsceneEnd,
        SecondCutscene,
        QuestMenuFocusReadyForced,
        QuestMenuFocusStartForced,
        QuestSelectForced,
        SelectClothes,
        SelectClothesConfirm,
        SelectClothesExit,
        WardrobeMenuFocusReadyForced,
        WardrobeMenuFocusStartForced,
        SelectWardrobe,
        SelectWardrobeConfirm,
        QuestMenuFocusReady,
        QuestMenuFocusStart,
        StagePlayButtonFocusReadyForced,
        StagePlayButtonFocusStartForced,
        HideStagePrepareDialogExit,
        CharacterSelect,
        CoinShopStart,
        CoinShopEnter,
        TicketMenuFocusReady,
        TicketMenuFocusStart,
        RunwayMileageFocusReadyForced,
        RunwayMileageFocusStartForced,
        RunwayMileageHelpPopup,
        ReceiveTicket,
        SelectWorldMapForEnterShowroom,
        SelectShowroomForEnterShowroom,
        SeasonShopMenuFocusReadyForced,
        SeasonShopMenuFocusStartForced,
        SeasonShopHelpPopup,
    }

    /// <summary>A step begins; with no kind: there is none to come, and the town is the player's.</summary>
    public class Begin : MessageBase
    {
        public Kind Kind;
    }

    public class End : MessageBase
    {
        public Kind Kind;
    }

    /// <summary>The pop-ups of the arrival are over, and no step follows them.</summary>
    public class TotallyFinished : MessageBase;

    /// <summary>Asks to end a step; heard only while that one runs.</summary>
    public class FinishCall : MessageBase
    {
        public Kind Kind;
    }
}
