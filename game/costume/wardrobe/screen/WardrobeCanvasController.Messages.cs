namespace Varnok;

/// <summary>What the wardrobe screen is asked, and what it tells.</summary>
public partial class WardrobeCanvasController
{
    /// <summary>Succeeds when the screen has opened; whoever sent it waits for <see cref="Closing"/> then.</summary>
    public class EnterRequest : SuccessRequestBase
    {
        /// <summary>None: Ziriz.</summary>
        public Character? TargetCharacter;
    }

    /// <summary>Somebody else is dressed in the open screen.</summary>
    public class ChangeTargetCharacterRequest : RequestBase
    {
        public Character? TargetCharacter;
    }

    /// <summary>Brings the panel back after a <see cref="HideCall"/>.</summary>
    public class ShowCall : MessageBase
    {
        public bool Immediately;
    }

    /// <summary>Only the panel goes; runway and choices stay.</summary>
    public class HideCall : MessageBase
    {
        public bool Immediately;
    }

    /// <summary>Something may have been unlocked: the cells are read and sorted anew.</summary>
    public class RefreshCall : MessageBase;

    /// <summary>The numbers on the tabs are counted anew.</summary>
    public class UpdateCountCall : MessageBase;

    /// <summary>What is tried on in a slot; an item of no type for nothing. Reused: read it during the dispatch.</summary>
    public class Selected : MessageBase
    {
        public CostumeItemType ItemType;
        public CostumeItem Item;
        public Character? TargetCharacter;
    }

    /// <summary>The colour of a slot; no name for the character's own. Reused: read it during the dispatch.</summary>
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

    /// <summary>The screen goes; usually it is covered meanwhile.</summary>
    public class Closing : MessageBase;
}
