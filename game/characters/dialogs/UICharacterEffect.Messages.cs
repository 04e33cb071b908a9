namespace Varnok;

public partial class UICharacterEffect
{
    // Marks a position or scale that isn't set, by its Z value.
    static readonly Vector3 unset = new(0, 0, -1);

    /// <summary>Lets the two characters slide in. Those that the story hasn't introduced yet stay away, unless they are forced.</summary>
    public class Show : MessageBase
    {
        public bool ShowLeft = true, ShowRight = true;
        public bool ShowLeftForce, ShowRightForce;
        public string LeftCharacterId = DEFAULT_LEFT_CHARACTER_ID, RightCharacterId = DEFAULT_RIGHT_CHARACTER_ID;
        public CharacterAnimation.AnimType LeftAnimation = CharacterAnimation.AnimType.Standing, RightAnimation = CharacterAnimation.AnimType.Standing;

        /// <summary>The animation that repeats after the first one; None repeats the first one itself.</summary>
        public CharacterAnimation.AnimType LeftAnimationLoop = CharacterAnimation.AnimType.None, RightAnimationLoop = CharacterAnimation.AnimType.None;

        /// <summary>Clothes that replace what the character normally wears.</summary>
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

    /// <summary>Sent after every <see cref="Show"/>, even when the characters were there already.</summary>
    public class Shown : MessageBase;

    /// <summary>Sent after every <see cref="Hide"/>, even when no characters were there.</summary>
    public class Hidden : MessageBase;
}
