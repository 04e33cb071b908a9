/*
 * Checks what the player is told when saves, accounts or reports go wrong. A test damages the data
 * folder in the callback of RunningGame, which prepares it for the game, and then mostly lets Told
 * start the game and collect the dialogs. Problems that a test provokes on purpose are then
 * claimed from game.Problems.
 */
namespace Tessaly.Tests;

public sealed class TroubleTests
{
    [Theory]
    [InlineData("")]
    [InlineData("""{"Meta":{"Version":1,"Time""")]
    public void Damaged_saves_are_told_once(string content)
    {
        using var game = new RunningGame(data =>
        {
            File.WriteAllText(Path.Combine(data, "Storage.json"), content);
            File.WriteAllText(Path.Combine(data, "StoryStorage.json"), content);
        });
        // Two damaged files give two entries in the log but a single dialog.
        Assert.Equal([I18N.GetText("desc_saveDamaged")], Told(game));
        Assert.Equal(2, game.Problems.Expect("could not be read"));
        game.Problems.Allow("DeserializeMeta");
    }

    [Fact]
    public void Saves_that_keep_failing_are_told_once_and_leave_nothing_behind()
    {
        // A directory with the name of the save file makes writing that file fail.
        using var game = new RunningGame(data => Directory.CreateDirectory(Path.Combine(data, "Storage.json")));
        BasicStorage.HeartCount = 2;
        StorageModule.SaveNow<BasicStorage>();
        Assert.Equal([I18N.GetText("desc_saveFailed")], Told(game));
        Assert.Equal(1, game.Problems.Expect("was not saved"));
        Assert.Empty(Directory.GetFiles(Application.PersistentFolder, "Storage.json.*"));
    }

    [Fact]
    public void Accounts_out_of_reach_are_told()
    {
        using var game = new RunningGame(data => Directory.CreateDirectory(Path.Combine(data, "Accounts.db")));
        // Told is not used here, so Until alone runs the game to the point where the dialog shows.
        game.Until(() => RunningGame.TextOf("DialogCanvas/ContentText") == I18N.GetText("desc_saveFailed"), "waiting for the dialog");
        game.Problems.Expect("The accounts cannot be opened");
    }

    [Fact]
    public void Reports_are_told_one_after_the_other()
    {
        using var game = new RunningGame();
        string[] texts = ["desc_accountDamaged", "desc_saveFailed"];
        // Both reports are sent before Told runs a frame, so the second has to wait its turn and
        // the order must hold.
        foreach (var text in texts) new TroubleModule.Report { TextId = text }.Dispatch();
        Assert.Equal(texts.Select(text => I18N.GetText(text)), Told(game));
    }

    [Fact]
    public void An_unknown_language_in_the_save_gives_that_of_the_machine()
    {
        string save;
        // The first game only produces a valid save with a changed language. Its text is read
        // after FinishSaves and before the game is disposed, then handed to the second game.
        using (new RunningGame())
        {
            BasicStorage.LangCode = "XX";
            StorageModule.SaveNow<BasicStorage>();
            StorageModule.FinishSaves();
            save = File.ReadAllText(Path.Combine(Application.PersistentFolder, "Storage.json"));
        }
        using var game = new RunningGame(data => File.WriteAllText(Path.Combine(data, "Storage.json"), save));
        Assert.Equal(LangCode.EN, I18N.Code);
        Assert.Empty(Told(game));
    }

    /// <summary>Returns what dialogs say in the first ten seconds at the title, and confirms each of them.</summary>
    static List<string> Told(RunningGame game)
    {
        game.StartUp();
        var told = new List<string>();
        // Ten rounds of 60 frames look for a dialog once a second. A dialog still open a round
        // after its confirmation would be listed twice, which is how repeated notices come to
        // light.
        for (var second = 0; second < 10; second++)
        {
            game.Frames(60);
            if (Dialog.CurrentDialog is not BasicDialog dialog) continue;
            told.Add(dialog.Content);
            dialog.Confirm(DialogConfirmType.Ok);
        }
        return told;
    }
}
