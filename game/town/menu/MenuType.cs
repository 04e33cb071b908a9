/*
 * TownMenu ands these masks with a button's own bit to decide what is shown or enabled, and its
 * MenuDepth takes two of them as values.
 */
namespace Varnok;

/// <summary>The buttons of the town's menu, one bit each.</summary>
[Flags]
public enum MenuType
{
    None = 0,
    GameSetting = 1,
    StoryQuest = 2,
    WorldMap = 4,
    Wardrobe = 8,
    PlayStage = 16,
    MailBox = 32,
    OfferGroup = 64,
    SeasonEventGroup = 128,
    RegularEventGroup = 256,
    NonstopEventInfo = 512,
    PlayRepeatStage = 1024,
    PlayNonstopEvent = 2048,
    Back = 4096,
    Offerwall = 8192,
    TicketMachine = 16384,
    RunwayMileage = 32768,
    Bottom = StoryQuest | WorldMap | Wardrobe | PlayStage | MailBox | PlayRepeatStage,
    Right = OfferGroup | SeasonEventGroup | RegularEventGroup,
    Left = Offerwall | TicketMachine | RunwayMileage,
    /// <summary>
    /// Clears 512, 2048 and 4096 from All, which leaves 58879.
    /// </summary>
    Default = All & ~(NonstopEventInfo | PlayNonstopEvent | Back),
    NonstopEventDefault = GameSetting | NonstopEventInfo | PlayNonstopEvent | Back,
    /// <summary>
    /// Sum of the sixteen single bits; a button at 65536 would be missing here and in Default until
    /// this grows.
    /// </summary>
    All = 65535
}
