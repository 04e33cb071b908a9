/*
 * Plays a speech bubble and, if wanted, a gesture beside it, as one step that lasts until both
 * have ended.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets a character speak in a small bubble, perhaps with a gesture.</summary>
public class TownInteractionSpeechAction() : TownInteractionCharacterAction(ActionType.Speech)
{
    public CharacterSpeech.ContentType ContentType;
    public string Content = "";

    public bool WithAnim;
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.Standing;
    public int AnimRepeat = 1;

    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.Text("Content", ref Content);
        file.Required("WithAnim", ref WithAnim);
        file.EnumName("AnimType", ref AnimType);
        TimingMembers(file);
        // The optional key is looked for only as the next one in the file, so it has to stay
        // behind the timing members in reading and writing alike.
        file.OptionalEnumName("ContentType", ref ContentType);
        file.Value("AnimRepeat", ref AnimRepeat, absent: 1);
    }

    private protected override IEnumerator Act(Character actor)
    {
        // Each part runs as a chore of its own, so the gesture starts with the bubble instead of
        // after it.
        List<Chore> parts = [Chore.Execute(actor.PlaySpeech(CharacterSpeech.SpeechType.Town, CharacterSpeech.BubbleType.Talk, LineOf(Content, ContentType)))];
        if (WithAnim) parts.Add(Chore.Execute(actor.PlayAnimation(AnimType, skipWhenForegroundClicked: false, AnimRepeat)));
        return UntilEnded(parts);
    }
}
