namespace Varnok;

public partial class UICharacterEffect
{
    // A place or size that is not set has this depth.
    static readonly Vector3 unset = new(0, 0, -1);

    /// <summary>Calls the pair in. Whom the story has not brought yet stays away, unless forced.</summary>
    public class Show : MessageBase
    {
        public bool ShowLeft = true, ShowRight = true;
        public bool ShowLeftForce, ShowRightForce;
        public string LeftCharacterId = DEFAULT_LEFT_CHARACTER_ID, RightCharacterId = DEFAULT_RIGHT_CHARACTER_ID;
        public CharacterAnimation.AnimType LeftAnimation = CharacterAnimation.AnimType.Standing, RightAnimation = CharacterAnimation.AnimType.Standing;

        /// <summary>What is repeated after the animation; none: the animation itself.</summary>
        public CharacterAnimation.AnimType LeftAnimationLoop = CharacterAnimation.AnimType.None, RightAnimationLoop = CharacterAnimation.AnimType.None;

        /// <summary>Over what they wear.</summary>
        public List<CostumeItem> LeftCostumes = [], RightCostumes = [];
        public int SortingOrder = DEFAULT_CHARACTER_SORTING_ORDER;
        public Vector3 CharacterScale = unset, LeftCharacterPosition = unset, RightCharacterPosition = unset;
    }

    public class Hide : MessageBase
    {
        public bool Instant;
    }

    public class Animation : MessageBase
    {
        public CharacterAnimation.AnimType LeftCharacter, RightCharacter;
        public CharacterAnimation.AnimType LeftAnimationLoop = CharacterAnimation.AnimType.None, RightAnimationLoop = CharacterAnimation.AnimType.None;
    }

    /// <summary>Follows every <see cref="Show"/>, also one that had nothing to do.</summary>
    public class Shown : MessageBase;

    /// <summary>Follows every <see cref="Hide"/>, also one that had nothing to do.</summary>
    public class Hidden : MessageBase;
}
