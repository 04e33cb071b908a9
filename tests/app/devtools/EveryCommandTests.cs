using static Tessaly.Tests.DevelopersGame;
using State = Varnok.AppStateModule.State;

namespace Tessaly.Tests;

/// <summary>Runs each command without parameters in the town, or else on the board, and says yes to its dialogs.</summary>
public class EveryCommandTests
{
    /// <summary>These end the account or the session, and have tests of their own.</summary>
    static readonly string[] spared = ["InitializeGame", "DevLogout", "DevUnregisterService", "ToggleServerConnection", "ToggleRecord", "TakeScreenshot"];

    /// <summary>What commands are meant to say when they have nothing to work on.</summary>
    static readonly string[] excuses = ["No log is sent", "Invalid UniqueKey", "다음 씬 없음", "이벤트 중이 아닌데"];

    [Theory]
    [InlineData(State.Town)]
    [InlineData(State.Stage)]
    public void No_command_complains_or_leaves_the_input_blocked(State state)
    {
        using var game = new RunningGame(withEvents: state == State.Town, config: ["Variant=Dev"]);
        game.StartUp();
        game.Problems.Allow(excuses);
        Reach(game, State.Town);
        var known = state == State.Stage ? Names() : [];
        Reach(game, state);

        var faults = new List<string>();
        foreach (var name in Names().Except(known).Except(spared).OrderBy(name => name == "GoToTitle"))
        {
            Reach(game, state);
            Run(name);
            Assert.True(AnswerDialogs(game), $"{name} does not come to rest: {DialogModule.FocusedDialog}\n{string.Join('\n', faults)}");
            faults.AddRange(game.Problems.Take().Select(problem => $"{name}: {problem}"));
        }

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    static string[] Names() => [.. GameSystem.CommandManager.Commands.Where(command => command.Info.ArgumentTypes.Count == 0).Select(command => command.Info.Name)];

    /// <summary>Each command on the board gets a fresh play, of a player who can afford it.</summary>
    static void Reach(RunningGame game, State state)
    {
        GameSystem.FindModule<StageSelectionCanvasController>()!.Close();
        if (state == State.Town && RunningGame.State == state) return;
        if (state == State.Town)
        {
            GameSystem.Request(new ServerDevModule.DevSetStageReq { StageNumber = 40 });
            game.Await(() => SyncResources.StageNumber == 40, "a player who has come some way");
            game.GoTo(state, new AppStateModule.StartTownCall());
        }
        else
        {
            Judge.ForceShuffleLoop = false;
            Heart.Refill();
            game.GoTo(state, new AppStateModule.StartStageCall { SkipPrepareDialog = true, PlayInfo = StagePlayInfo.CreateFrom(StagePlayInfo.MAIN_GROUP, 20)! });
            game.Until(() => StageInputModule.IsEnabled, "the board must take a move");
        }
        AnswerDialogs(game);
    }

    static bool AnswerDialogs(RunningGame game)
    {
        for (int round = 0, calm = 0; round < 300; round++)
        {
            game.Frames(30);
            var dialog = DialogModule.FocusedDialog;
            calm = dialog == null && RunningGame.IsAt(RunningGame.State) ? calm + 1 : 0;
            if (calm == 2) return true;
            if (dialog is InputDialog { Input: "" } question) question.Input = "1";
            if (dialog != null && WayOut(dialog) is { } button) button.OnClick();
            else if (dialog != null) game.Press(KeyCode.Escape);
        }
        return false;
    }

    /// <summary>Questions get a yes; whatever else opens is closed.</summary>
    static InputAssistant? WayOut(Dialog dialog) => (dialog is InputDialog or BasicDialog ? (string[])["OkButton"] : ["CloseButton", "OkButton"])
        .Select(dialog.Tr.FindChildByName<InputAssistant>).FirstOrDefault(button => button != null && button.IsActiveAndEnabled);
}
