using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Base of tests in the town of a player who is far enough for every event; they write the server's rows themselves.</summary>
public abstract class RunningEvents : RunningPurse
{
    protected RunningEvents()
    {
        AccountLine.Win(stage: 25);
        game.Until(() => Reports.IsJournalEmpty, "waiting for the report");
    }

    protected static T Module<T>() where T : class => GameSystem.FindModule<T>()!;

    protected static EventInfoRowV2 Row(string id, string type, double fromHour = -1, double toHour = 24, string? args = null) => new()
    {
        Id = id, Type = type, Begin = TimeModule.Now().AddHours(fromHour), End = TimeModule.Now().AddHours(toHour), IsClockTime = true, ArgsForClient = args,
    };

    /// <summary>As a login would bring them.</summary>
    protected static void Announce(params EventInfoRowV2[] rows)
    {
        SyncResources.Events.Clear();
        SyncResources.Events.AddRange(rows);
        new ServerModule.Opened().Dispatch();
    }

    /// <summary>Comes to town by way of the title, skips the scenes and escapes from the dialogs. Gives the templates of those.</summary>
    protected string Arrive()
    {
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall { ForceToReturnTitle = true });
        return ArriveFromHere();
    }

    /// <summary>As <see cref="Arrive"/>, from the title or a stage.</summary>
    protected string ArriveFromHere()
    {
        new AppStateModule.StartTownCall().Dispatch();
        game.Until(() => GameSystem.FindModule<TownPopupSequenceModule>() != null, "on the way to the town");
        List<Dialog> shown = [];
        game.Until(() =>
        {
            if (Module<TownCutscene>().IsOnPlaying) new TownCutscene.ForegroundClicked().Dispatch();
            if (DialogModule.FocusedDialog is not { IsOpened: true } dialog) return TownPopupSequenceModule.IsSequenceEnd() && RunningGame.IsAt(AppStateModule.State.Town);
            shown.Add(dialog);
            dialog.Close();
            return false;
        }, "waiting for the arrival to end");
        game.Frames(60);
        return string.Join(' ', shown.Select(dialog => dialog.TemplateName["UI/".Length..]));
    }

    protected void AssertTownIsFree()
    {
        game.Until(() => !Module<DialogModule>().AnyVisible() && RunningGame.IsAt(AppStateModule.State.Town), "waiting for the town");
        game.Frames(90);
        Assert.Equal(("rest", true, false), (PurseValues.Bar(), RunningGame.Shows("TownMenuCanvas/PlayStage"), Module<TownCanvasController>().IsControlBlocked()));
        Assert.True(Coins.IsVisible);
    }
}
