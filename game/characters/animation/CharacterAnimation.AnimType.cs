/*
 * Ties the animation types that code and data use to the clip names that the skeletons play. The
 * enum and the name table are parallel lists, and GetClipName looks up one by the other. Callers
 * have to expect an empty name and treat it as nothing to play.
 */
namespace Varnok;

public partial class CharacterAnimation
{
    /// <summary>The animations of characters. Scenes, templates and the table of character parts refer to these names.</summary>
    public enum AnimType
    {
        /// <summary>
        /// None is -1 so that Aha is 0 and the values match positions in clipNames. A new type
        /// needs its clip name at the same position there, or the types behind it get the wrong
        /// clips.
        /// </summary>
        None = -1, Aha, Angry, Awkward, Change, Change2, Change3, Change4, Change5, Change6, Change7, Change8, Change9, Change10, Clapping,
        Clapping_Loop, Disappoint, Headache, Hey, Highfive1, Joy1, Joy2, Laugh1, Laugh2, Lookaround, No, Realize, Sad, Satisfy, Shameful,
        Sorry, Speaking1, Speaking2, Speaking3, Speaking5, Standing, Standing2, StandingIdle1, StandingIdle2, StandingIdle3, StayAway,
        Success, Suggest, Suggest_Loop, Surprise, Suspicion, Talking1, Talking2, Talking3, Talking4, Talking5, Talking6, Thinking,
        ThumbsUp, Walk, Yes, Yes2, StoryClear_ZirizHouse_01_1, StoryClear_ZirizHouse_01_2, StoryClear_ZirizHouse_01_3
    }

    // Indexed by AnimType.
    static readonly string[] clipNames =
    [
        "aha", "angry", "awkward", "change", "change2", "change3", "change4", "change5", "change6", "change7", "change8", "change9",
        "change10", "clapping", "clapping_loop", "disappoint", "headache", "hey", "highfive1", "joy1", "joy2", "laugh1", "laugh2",
        "lookaround", "no", "realize", "sad", "satisfy", "shameful", "sorry", "speaking1", "speaking2", "speaking3", "speaking5",
        "standing", "standing2", "standing_idle1", "standing_idle2", "standing_idle3", "stayaway", "success", "suggest", "suggest_loop",
        "surprise", "suspicion", "talking1", "talking2", "talking3", "talking4", "talking5", "talking6", "thinking", "thumbsUp", "walk",
        "yes", "yes2", "StoryClear_ZirizHouse_01_1", "StoryClear_ZirizHouse_01_2", "StoryClear_ZirizHouse_01_3"
    ];

    /// <summary>Returns the name of the animation's clip; empty, with a warning in the log, for <see cref="AnimType.None"/>.</summary>
    public static string GetClipName(AnimType type)
    {
        // Both bounds are tested, so a number cast to the enum that lies outside the table ends in
        // the warning below instead of an exception.
        if (type >= 0 && (int)type < clipNames.Length) return clipNames[(int)type];
        EngineConsole.Warning("클립명이 지정되지 않은 애니메이션 타입입니다. AnimType: " + type);
        return "";
    }
}
