namespace Varnok;

/// <summary>What other screens can ask of the runway.</summary>
public partial class RunwayCanvasController
{
    /// <summary>Puts a character on the runway, as it is dressed, and brings the runway in.</summary>
    public class ShowCall : MessageBase
    {
        public string CharacterId = "";

        /// <summary>Sideways from the middle of the window.</summary>
        public float RunwayPosition;
        public bool Immediately;
    }

    public class HideCall : MessageBase
    {
        public bool Immediately;
    }

    /// <summary>The character tries a costume on.</summary>
    public class SetCall : MessageBase
    {
        public CostumeItem Item;
    }

    /// <summary>The character takes off what was chosen for a slot.</summary>
    public class ClearCall : MessageBase
    {
        public CostumeItemType ItemType;
    }

    public class SetColorCall : MessageBase
    {
        public CostumeItemType ItemType;

        /// <summary>None: the character's own colour.</summary>
        public ColorPresetItem? PresetItem;
    }

    /// <summary>Also for the same character: all that it has tried on is gone then.</summary>
    public class ChangeCharacterCall : MessageBase
    {
        public string CharacterId = "";
    }

    /// <summary>Another body, without any costume.</summary>
    public class ChangeRigCall : MessageBase
    {
        public string RigId = "";
    }

    /// <summary>Sparkles, for new clothes.</summary>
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

    /// <summary>Moves and zooms the runway; replied at the end, or when a later move has taken over.</summary>
    public class MoveRequest : RequestBase
    {
        public Vector2 TargetPosition;
        public float TargetZoom = 1;

        /// <summary>Seconds.</summary>
        public float Delay, Interval;
        public Easing.Equation Easing;
    }

    /// <summary>Replied when the animation has ended, or at once when there is none.</summary>
    public class RandomAnimRequest : RequestBase
    {
        public CharacterAnimation.AnimGroup AnimGroup;
    }

    /// <inheritdoc cref="RandomAnimRequest"/>
    public class AnimRequest : RequestBase
    {
        public CharacterAnimation.AnimType AnimType;
    }

    /// <summary>Replied when the player leaves the mode, or at once when one runs already.</summary>
    public class ScreenshotModeReqeust : RequestBase
    {
        public ScreenshotModeType Type;
    }
}
