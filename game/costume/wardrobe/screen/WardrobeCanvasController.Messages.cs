namespace Varnok;

// The messages and requests of the wardrobe's screen.
public partial class WardrobeCanvasController
{
    /// <summary>Opens the screen. When the request succeeds, the screen is open until <see cref="Closing"/> is sent.</summary>
    public class EnterRequest : SuccessRequestBase
    {
        /// <summary>The character to dress; null for Ziriz.</summary>
        public Character? TargetCharacter;
    }

    /// <summary>Switches the open screen to another character.</summary>
    public class ChangeTargetCharacterRequest : RequestBase
    {
        public Character? TargetCharacter;
    }

    /// <summary>Shows the panel again after a <see cref="HideCall"/>.</summary>
    public class ShowCall : MessageBase
    {
        public bool Immediately;
    }

    /// <summary>Hides only the panel; the runway and the chosen costumes stay.</summary>
    public class HideCall : MessageBase
    {
        public bool Immediately;
    }

    /// <summary>Updates and sorts all cells, because something may have been unlocked.</summary>
    public class RefreshCall : MessageBase;

    /// <summary>Updates the numbers on the tabs.</summary>
    public class UpdateCountCall : MessageBase;

    /// <summary>Sent when the player tries on a costume; an empty item means none. Handlers must not keep the message.</summary>
    public class Selected : MessageBase
    {
        public CostumeItemType ItemType;
        public CostumeItem Item;
        public Character? TargetCharacter;
    }

    /// <summary>Sent with the colour of a part; without a name, it is the character's own. Handlers must not keep the message.</summary>
    public class ColorSelected : MessageBase
    {
        public CostumeItemType ItemType;
        public string? PresetName;
    }

    public class TabOpened : MessageBase;

    public class TargetCharacterChanged : MessageBase
    {
        public Character? TargetCharacter;
    }

    /// <summary>Sent when the screen closes, usually while a transition covers it.</summary>
    public class Closing : MessageBase;
}
