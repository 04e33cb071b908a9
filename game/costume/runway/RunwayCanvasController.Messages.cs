namespace Varnok;

// The messages and requests by which other screens control the runway.
public partial class RunwayCanvasController
{
    /// <summary>Shows the runway with a character in its current clothes.</summary>
    public class ShowCall : MessageBase
    {
        public string CharacterId = "";

        /// <summary>How far the runway is to the side of the window's middle.</summary>
        public float RunwayPosition;
        public bool Immediately;
    }

    public class HideCall : MessageBase
    {
        public bool Immediately;
    }

    /// <summary>Lets the character try on a costume.</summary>
    public class SetCall : MessageBase
    {
        public CostumeItem Item;
    }

    /// <summary>Takes off the chosen costume of a type, so that the character's own shows again.</summary>
    public class ClearCall : MessageBase
    {
        public CostumeItemType ItemType;
    }

    public class SetColorCall : MessageBase
    {
        public CostumeItemType ItemType;

        /// <summary>The chosen colour; null for the character's own.</summary>
        public ColorPresetItem? PresetItem;
    }

    /// <summary>Shows another character, or the same one again without anything that it has tried on.</summary>
    public class ChangeCharacterCall : MessageBase
    {
        public string CharacterId = "";
    }

    /// <summary>Shows another body without any chosen costumes.</summary>
    public class ChangeRigCall : MessageBase
    {
        public string RigId = "";
    }

    /// <summary>Shows sparkles around the character, as for new clothes.</summary>
    public class FxPlayCall : MessageBase;

    public class SetLogoCall : MessageBase
    {
        public LogoDetailMenu.LogoType LogoType;
    }

    public class PlayRandomAnimationRepeatedlyCall : MessageBase
    {
        public CharacterAnimation.AnimGroup AnimGroup;
    }

    public class PlayAnimationRepeatedlyCall : MessageBase
    {
        public CharacterAnimation.AnimType AnimType;
    }

    /// <summary>Moves and zooms the runway. The answer comes at the end, or earlier when another move takes over.</summary>
    public class MoveRequest : RequestBase
    {
        public Vector2 TargetPosition;
        public float TargetZoom = 1;

        /// <summary>Both are in seconds.</summary>
        public float Delay, Interval;
        public Easing.Equation Easing;
    }

    /// <summary>Plays an animation. The answer comes when it has ended, or at once when it can't play.</summary>
    public class RandomAnimRequest : RequestBase
    {
        public CharacterAnimation.AnimGroup AnimGroup;
    }

    /// <inheritdoc cref="RandomAnimRequest"/>
    public class AnimRequest : RequestBase
    {
        public CharacterAnimation.AnimType AnimType;
    }

    /// <summary>Starts the photo mode. The answer comes when the player leaves it, or at once when it is running already.</summary>
    public class ScreenshotModeReqeust : RequestBase
    {
        public ScreenshotModeType Type;
    }
}
