using System.Collections;

namespace Workbench;

static class TownSteps
{
    /// <summary>"portal stairs_new": clicks the arrow over that prop. "click" can't do so, as arrows take no clicks themselves.</summary>
    [PlayStep("portal")]
    static PlayAction Portal(PlayLine line)
    {
        var arrow = $"PortalGroup/{line.Text("the name of a prop")}/Arrow";
        return play => Click(play, arrow);
    }

    /// <summary>"visit ZirizHouse [ZirizAttic]": opens that map at once, even if the player can't get there yet.</summary>
    [PlayStep("visit")]
    static PlayAction Visit(PlayLine line) => line.Words is { Length: 1 or 2 } words
        ? _ => PlayRoutine.Once(() => GameSystem.FindModule<TownModule>()!.LoadScene(words[0], words.ElementAtOrDefault(1), doResourceUnload: true))
        : throw line.Wants("a region, and perhaps one of its maps");

    /// <summary>"walk ziriz 4 2": lets the character set off to that cell, while the play goes on.</summary>
    [PlayStep("walk")]
    static PlayAction Walk(PlayLine line) => line.Words is [var id, var first, var second] && int.TryParse(first, out var x) && int.TryParse(second, out var y)
        ? play => Tell(play, id, character => character.PlayMove(new PointI(x, y)))
        : throw line.Wants("a character and a cell");

    /// <summary>"say ziriz Hello": lets the character say something in a small bubble, while the play goes on.</summary>
    [PlayStep("say")]
    static PlayAction Say(PlayLine line)
    {
        var (id, text) = line.Split("a character and a text");
        return play => Tell(play, id, character => character.PlaySpeech(CharacterSpeech.SpeechType.Town, CharacterSpeech.BubbleType.Talk, text));
    }

    /// <summary>"speak ziriz Shout Hello": shows the words in a large bubble, as in a scene, until the character speaks again.</summary>
    [PlayStep("speak")]
    static PlayAction Speak(PlayLine line)
    {
        if (line.Rest.Split(' ', 3) is not [var id, var name, var text] || !Enum.TryParse<CharacterSpeech.BubbleType>(name, out var kind))
            throw line.Wants("a character, a kind of bubble and a text");
        return play => Tell(play, id, character => character.PlaySpeech(CharacterSpeech.SpeechType.Cutscene, kind, text));
    }

    static IEnumerator Click(PlayRunner play, string arrow)
    {
        yield return play.Until(() => PlayTarget.Shows(arrow), "there is no such arrow");
        yield return Hand.Click(PlayTarget.Centre(PlayTarget.Find(arrow)!));
    }

    static IEnumerator Tell(PlayRunner play, string id, Func<Character, IEnumerator> routine)
    {
        yield return play.Until(() => Find() != null, $"{id} is not here");
        Chore.Execute(routine(Find()!));

        Character? Find() => GameSystem.FindModule<CharacterViewModule>()?.FindCharacter(id);
    }
}
