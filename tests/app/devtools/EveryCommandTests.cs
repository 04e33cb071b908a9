using static Tessaly.Tests.DevelopersGame;
using State = Varnok.AppStateModule.State;

namespace Tessaly.Tests;

/// <summary>Tests all commands for developers without parameters, at the title, in the town or else in a stage, and confirms their dialogs.</summary>
public class EveryCommandTests
{
    /// <summary>Commands with tests of their own; most of them end the account or the session.</summary>
    static readonly string[] spared = ["InitializeGame", "DevLogout", "DevUnregisterService", "ToggleServerConnection", "ToggleRecord", "TakeScreenshot"];

    /// <summary>What commands log on purpose when they have nothing to work on.</summary>
    static readonly string[] excuses = ["No log is sent", "Invalid UniqueKey", "다음 씬 없음", "이벤트 중이 아닌데"];

    [Theory]
    [InlineData(State.Title)]
    [InlineData(State.Town)]
    [InlineData(State.Stage)]
    public void No_command_complains_or_leaves_the_input_blocked(State state)
    {
        using var game = new RunningGame(withEvents: state == State.Town, config: ["Variant=Dev"]);
        game.StartUp();
        game.Problems.Allow(excuses);
        if (state != State.Title) Reach(game, State.Town);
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

    /// <summary>Opens the title, the town or a stage. In a stage, each command gets a new one and a player who can pay.</summary>
    static void Reach(RunningGame game, State state)
    {
        GameSystem.FindModule<StageSelectionCanvasController>()!.Close();
        if (state != State.Stage && RunningGame.State == state) return;
        if (state == State.Title)
        {
            game.GoTo(state, new AppStateModule.ExitCall { ForceToReturnTitle = true });
            return;
        }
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

    /// <summary>Returns the button that closes a dialog: OK for questions, else the close button if there is one.</summary>
    static InputAssistant? WayOut(Dialog dialog) => (dialog is InputDialog or BasicDialog ? (string[])["OkButton"] : ["CloseButton", "OkButton"])
        .Select(dialog.Tr.FindChildByName<InputAssistant>).FirstOrDefault(button => button != null && button.IsActiveAndEnabled);
}
