using System.Collections;
using static Varnok.TownCutsceneAction;

namespace Varnok;

// This part plays the groups of actions one after the other, and handles skipping.
public partial class TownCutscene
{
    /// <summary>The priority of waiting for a group, among all who wait for the same messages.</summary>
    const int GROUP_PRIORITY = 3000;

    /// <summary>The actions that have been started and may still run, in that order.</summary>
    readonly List<(TownCutsceneAction Action, Chore Chore)> currentPlayingActions = [];
    Chore? groupChore;

    /// <summary>Whether the cutscene is being skipped: the curtain is closed or closing, and actions take no time.</summary>
    bool skipMode;

    /// <summary>Whether skipping may just apply the action's result. False for a choice, and for what changes or covers the map.</summary>
    public static bool IsIstnatlyApplicableAction(TownCutsceneAction? action) =>
        action?.Type is not (ActionType.Reward or ActionType.Map or ActionType.Prop or ActionType.Transition);

    static void SetButtonStatus(bool status) => new SetButtonStatusCall { SkipButtonStatus = status, AutoPlayToggleStatus = status }.Dispatch();

    static IEnumerator DoAndWaitActions(List<Chore> awaited, int index)
    {
        yield return AtEnd.GoOn(() => new ActionsCompleted().Dispatch(index));
        yield return ScriptAction.UntilEnded(awaited);
    }

    /// <param name="useCurtain">Whether a curtain closes for the end. If the cutscene is being skipped, it is closed already.</param>
    IEnumerator PlayCutscene(List<List<TownCutsceneAction>> groups, Action end, bool useCurtain)
    {
        foreach (var (index, group) in groups.Index()) yield return DoActions(group, index);
        if (useCurtain)
        {
            CleanUpCurrentActions();
            yield return TransitionManager.PlayTransition(TransitionType.Focus, end, waitTransitionOff: false, TransitionManager.DEFAULT_WAIT_DURATION);
        }
        else
        {
            EndSkipMode();
            end();
        }
    }

    IEnumerator DoActions(List<TownCutsceneAction> group, int index)
    {
        currentPlayingActions.RemoveAll(playing => !playing.Chore.IsExecuting);
        var awaited = new List<Chore>();
        foreach (var action in group)
            if (Start(action) is { IsExecuting: true } chore && action.Timing != ActionTiming.Independent)
                awaited.Add(chore);
        if (!awaited.Exists(chore => chore.IsExecuting)) yield break;

        var end = WaitFor.Messages();
        end.Kind<ActionsCompleted>(index, GROUP_PRIORITY);
        end.Kind<SkipButtonClicked>(filter: null, GROUP_PRIORITY);
        groupChore = Chore.Execute(DoAndWaitActions(awaited, index));
        yield return end;
        if (end.Message is SkipButtonClicked) yield return Skip();
    }

    Chore Start(TownCutsceneAction action)
    {
        var isSkippable = IsIstnatlyApplicableAction(action);
        if (!isSkippable) EndSkipMode(before: action);
        var chore = Chore.Create(action.DoAction(skipMode));
        if (!isSkippable)
        {
            SetButtonStatus(false);
            chore.OnFinished += _ => SetButtonStatus(true);
        }
        currentPlayingActions.Add((action, chore));
        chore.Execute();
        return chore;
    }

    IEnumerator Skip()
    {
        groupChore.SafeCancel();
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        foreach (var (action, chore) in currentPlayingActions)
        {
            if (!IsIstnatlyApplicableAction(action) || !chore.Cancel()) continue;
            if (action.IsCharacterAction()) new CharacterActionCanceled { CharacterId = action.GetCharacterIdOrEmpty(), ActionType = action.Type }.Dispatch();
            yield return action.DoAction(instantApply: true);
        }
        CleanUpCurrentActions();
    }

    /// <summary>Opens the curtain after skipping, unless the next action would only close it again.</summary>
    void EndSkipMode(TownCutsceneAction? before = null)
    {
        if (!skipMode) return;
        skipMode = false;
        if (before is not (TownCutsceneTransitionAction or TownCutsceneMapAction { UseTransition: true })) TransitionManager.TransitionOff();
    }

    void CleanUpCurrentActions()
    {
        // This comes first. Otherwise, the end of the actions would start the next group.
        groupChore.CancelIfNotOnStack();
        foreach (var (_, chore) in currentPlayingActions) chore.Cancel();
        foreach (var (action, _) in currentPlayingActions) action.ClearInnerActions();
        currentPlayingActions.Clear();
    }
}
