using System.Collections;

namespace Varnok;

/// <summary>Shows what a character in the town says, one speech at a time: in a scene's large bubbles or a small one of its own.</summary>
public class CharacterSpeech : DisposableEntity<Character>
{
    readonly CharacterTownSpeech townSpeech = new();
    readonly CharacterCutsceneSpeech cutsceneSpeech = new();
    Chore? chore;

    public enum SpeechType { Town, Cutscene }
    public enum BubbleType { Talk, Think, Shout, Whisper }

    /// <summary>Whether a script contains the text itself or its id.</summary>
    public enum ContentType { Text, Id }

    public bool IsOnSpeech() => chore is { IsExecuting: true };

    /// <summary>Replaces what the character is saying, and ends when the new bubble has closed.</summary>
    public IEnumerator PlaySpeech(SpeechType type, BubbleType bubbleType, string content)
    {
        if (IsOnSpeech()) Cancel();
        yield return Say(type, bubbleType, content);
    }

    public IEnumerator PlaySpeech(SpeechType type, BubbleType bubbleType, List<string> content)
    {
        foreach (var line in content) yield return Say(type, bubbleType, line);
    }

    /// <summary>Closes the bubble at once.</summary>
    public void StopSpeech()
    {
        if (!IsOnSpeech()) return;
        Cancel();
        townSpeech.SetBubbleActive(false);
        cutsceneSpeech.SetBubbleActive(false);
    }

    public override void Update()
    {
        if (IsOnSpeech()) UpdateBubble();
    }

    public void UpdateBubble()
    {
        townSpeech.UpdateBubble();
        cutsceneSpeech.UpdateBubble();
    }

    protected override bool OnInitialize(Character character) => townSpeech.Initialize(character) && cutsceneSpeech.Initialize(character);

    protected override void OnCleanup()
    {
        Smart.Cleanup(ref chore);
        townSpeech.Cleanup();
        cutsceneSpeech.Cleanup();
    }

    IEnumerator Say(SpeechType type, BubbleType bubbleType, string content)
    {
        if (!Enum.IsDefined(type)) yield break;
        chore = Chore.Execute(type == SpeechType.Town ? townSpeech.PlaySpeech(content) : cutsceneSpeech.PlaySpeech(bubbleType, content));
        yield return WaitFor.Chore(chore);
    }

    void Cancel()
    {
        Smart.Cleanup(ref chore);
        cutsceneSpeech.Interrupt();
    }
}
