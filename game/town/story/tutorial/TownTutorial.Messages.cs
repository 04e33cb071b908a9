namespace Varnok;

public partial class TownTutorial
{
    /// <summary>The steps of the tutorial. Saves contain their names.</summary>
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

    /// <summary>Sent when a step begins. <see cref="Kind.None"/> means that none will come and the player can move freely.</summary>
    public class Begin : MessageBase
    {
        public Kind Kind;
    }

    public class End : MessageBase
    {
        public Kind Kind;
    }

    /// <summary>Sent when the pop-ups of the arrival are over and no step follows them.</summary>
    public class TotallyFinished : MessageBase;

    /// <summary>Ends a step. Does nothing if another one is running.</summary>
    public class FinishCall : MessageBase
    {
        public Kind Kind;
    }
}
