using Varnok.Protocol;

namespace Tessaly.Tests;

/// <summary>Base class of tests of events, with a player who has reached all of them. Tests set the schedule themselves.</summary>
public abstract class RunningEvents : RunningPurse
{
    /// <summary>What the server lists from now on; null for its own calendar.</summary>
    protected EventInfoRowV2[]? Schedule { get; set; }

    protected RunningEvents()
    {
        GameSystem.Dispatcher.RegisterHandler<SyncReqV3>(reply => reply.EventInfos = Schedule == null ? reply.EventInfos : [.. Schedule], null,
            HandlerDesc.From((int)HandlerPriority.Initial, kind: DispatchKind.Reply));
        AccountLine.Win(stage: 25);
        game.Until(() => Reports.IsJournalEmpty, "waiting for the report");
    }

    protected static T Module<T>() where T : class => GameSystem.FindModule<T>()!;

    protected static EventInfoRowV2 Row(string id, string type, double fromHour = -1, double toHour = 24, string? args = null) => new()
    {
        Id = id, Type = type, Begin = TimeModule.Now().AddHours(fromHour), End = TimeModule.Now().AddHours(toHour), IsClockTime = true, ArgsForClient = args,
    };

    /// <summary>Sets the schedule of events, as a login does.</summary>
    protected void Announce(params EventInfoRowV2[] rows)
    {
        Schedule = rows;
        SyncResources.Events.Clear();
        SyncResources.Events.AddRange(rows);
        new ServerModule.Opened().Dispatch();
    }

    /// <summary>Enters the town from the title, skips cutscenes and closes dialogs. Returns the templates of the dialogs.</summary>
    protected string Arrive()
    {
        game.GoTo(AppStateModule.State.Title, new AppStateModule.ExitCall { ForceToReturnTitle = true });
        return ArriveFromHere();
    }

    /// <summary>Enters the town like <see cref="Arrive"/>, but directly from the title or a stage.</summary>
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
