/*
 * Starts a speech bubble and, as the flags ask, a gesture, a sound and quest notices, which run
 * side by side. `DoAction` starts them after the delay and ends when the last of them has ended,
 * so boards still in flight or a sound that repeats until a click keep it going after the speech.
 * When applied instantly, it does nothing. `Clone` and `Members` carry the settings to a copy or
 * the file, while the boards on show stay with their own action.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets a character speak in a large bubble, perhaps with a gesture, a sound and notices of new quests.</summary>
public partial class TownCutsceneSpeechAction() : TownCutsceneCharacterAction(ActionType.Speech)
{
    public CharacterSpeech.BubbleType BubbleType;
    public CharacterSpeech.ContentType ContentType;
    public string Content = "";

    public bool WithAnim;
    public CharacterAnimation.AnimType AnimType = CharacterAnimation.AnimType.Standing;
    public int AnimRepeat = 1;

    public bool WithSound;
    public string SoundName = "";
    public int SoundRepeat = 1;
    public float SoundDelay;

    public bool ShowQuestNotice;
    public List<string> QuestId = [];

    public override IEnumerator DoAction(bool instantApply)
    {
        if (instantApply || Actor == null) yield break;
        yield return WaitDelay();
        // Looked up again, as the character may have gone during the delay.
        if (Actor is not { } speaker) yield break;
        List<Chore> parts = [Chore.Execute(speaker.PlaySpeech(CharacterSpeech.SpeechType.Cutscene, BubbleType, LineOf(Content, ContentType)))];
        if (WithAnim) parts.Add(Launch(speaker.PlayAnimation(AnimType, skipWhenForegroundClicked: true, AnimRepeat)));
        if (WithSound) parts.Add(Launch(TownCutsceneSoundAction.PlaySoundAction(SoundName, SoundRepeat, SoundDelay)));
        if (ShowQuestNotice) parts.AddRange(QuestId.Select(questId => Launch(PlayQuestNotice(questId))));
        yield return UntilEnded(parts);
    }

    public override TownCutsceneAction Clone()
    {
        var copy = (TownCutsceneSpeechAction)base.Clone();
        // The copy gets lists of its own, or a change to the quest ids or boards of one action
        // would reach the other.
        copy.QuestId = [.. QuestId];
        copy.noticeBoards = [];
        copy.originalQuestBtnScale = null;
        return copy;
    }

    /// <summary>
    /// The calls follow the order of the keys in the file. A repeat count that is absent there
    /// becomes 1, as in a new action.
    /// </summary>
    internal override void Members(SavedMembers file)
    {
        file.Text("CharacterId", ref CharacterId);
        file.EnumName("BubbleType", ref BubbleType);
        file.Text("Content", ref Content);
        file.Required("WithAnim", ref WithAnim);
        file.EnumName("AnimType", ref AnimType);
        file.Required("ShowQuestNotice", ref ShowQuestNotice);
        file.Texts("QuestId", QuestId, allowSingle: true);
        TimingMembers(file);
        file.OptionalEnumName("ContentType", ref ContentType);
        file.Value("AnimRepeat", ref AnimRepeat, absent: 1);
        file.Value("WithSound", ref WithSound);
        file.OptionalText("SoundName", ref SoundName);
        file.Value("SoundRepeat", ref SoundRepeat, absent: 1);
        file.Value("SoundDelay", ref SoundDelay);
    }
}
