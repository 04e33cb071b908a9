using System.Collections;

namespace Workbench;

/// <summary>The steps in the town.</summary>
static class TownSteps
{
    /// <summary>"portal stairs_new": a click on the arrow of that prop. Arrows catch no clicks themselves, so "click" would wait for ever.</summary>
    [PlayStep("portal")]
    static PlayAction Portal(PlayLine line)
    {
        var arrow = $"PortalGroup/{line.Text("the name of a prop")}/Arrow";
        return play => Click(play, arrow);
    }

    /// <summary>"visit ZirizHouse [ZirizAttic]": that map is there at once, whether or not the player could get to it.</summary>
    [PlayStep("visit")]
    static PlayAction Visit(PlayLine line) => line.Words is { Length: 1 or 2 } words
        ? _ => PlayRoutine.Once(() => GameSystem.FindModule<TownModule>()!.LoadScene(words[0], words.ElementAtOrDefault(1), doResourceUnload: true))
        : throw line.Wants("a region, and perhaps one of its maps");

    /// <summary>"walk ziriz 4 2": sets off to that cell, and the play goes on.</summary>
    [PlayStep("walk")]
    static PlayAction Walk(PlayLine line) => line.Words is [var id, var first, var second] && int.TryParse(first, out var x) && int.TryParse(second, out var y)
        ? play => Tell(play, id, character => character.PlayMove(new PointI(x, y)))
        : throw line.Wants("a character and a cell");

    /// <summary>"say ziriz Hello": in the small bubble, and the play goes on.</summary>
    [PlayStep("say")]
    static PlayAction Say(PlayLine line)
    {
        var (id, text) = line.Split("a character and a text");
        return play => Tell(play, id, character => character.PlaySpeech(CharacterSpeech.SpeechType.Town, CharacterSpeech.BubbleType.Talk, text));
    }

    /// <summary>"speak ziriz Shout Hello": in a large bubble, as in a scene. It stays until that character speaks again.</summary>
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
