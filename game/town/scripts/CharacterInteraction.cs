using System.Collections;

namespace Varnok;

/// <summary>
/// Handles a click on a character in the town: opens the wardrobe or, for a mannequin, its dialog, with the partners beside it. When that
/// closes, the selection ends.
/// </summary>
public class CharacterInteraction : Module
{
    const float TRACE_DURATION = 0.7f, MANNEQUIN_OFF_CENTRE = 0.9f, TAKEN_CELL_WAIT = 0.1f;

    static readonly Vector3 TRACE_OFFSET = new(0, 0.45f, 0), INDICATOR_OFFSET = new(0, 0.2f, 0);

    /// <summary>Where the partners normally stand in the showroom.</summary>
    static readonly PointF ZIRIZ_PLACE = new(1, 5), VUDIVU_PLACE = new(5.2f, 0.9f);

    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;

    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly TownInteraction townInteraction = null!;
    [PostInjection] readonly TownCameraController townCameraController = null!;

    [Managed] Chore? moveChore1, moveChore2;

    readonly FSM<State> fsm = new();

    /// <summary>The selected character. It may disappear with its map at any time, even between the click and its handling.</summary>
    Character targetCharacter = null!;
    MannequinDialog? mannequinDialog;
    SceneNode? focusIndicator;

    public enum State { Idle, InteractionMannequin, InteractionCharacter }

    /// <summary>Whether a character can be selected. Mannequins can't until the player owns them.</summary>
    public static bool IsSelectable(Character? character) =>
        character != null && (!character.IsMannequin || CostumeStorage.Mannequins.ContainsKey(character.CharacterId));

    public override void OnRegistered() => fsm.Setup(this, State.Idle);

    public override void OnUnregistering()
    {
        fsm.Cleanup();
        ClearFocusIndicator();
    }

    public override void Update() => fsm.Update();

    // This runs after the camera has moved. Otherwise, the indicator would trail behind the head.
    public override void LastUpdate()
    {
        if (focusIndicator == null || !targetCharacter.IsInitialized) return;
        var head = cameraUI.ScreenToWorld(new(targetCharacter.CalcScreenPoint("head"), 0));
        focusIndicator.Transform.Position = head with { Z = focusIndicator.Transform.Position.Z } + INDICATOR_OFFSET;
    }

    void SwitchToInteraction(Character target)
    {
        targetCharacter = target;
        fsm.SwitchTo(target.IsMannequin ? State.InteractionMannequin : State.InteractionCharacter);
    }

    void Trace(Vector3 offset, bool mayLeaveMap = false) =>
        townCameraController.TraceTargetObject(targetCharacter.GetSceneNode(), offset, TRACE_DURATION, skipCameraPosCorrection: mayLeaveMap);

    /// <summary>Looks beside the mannequin, which leaves room for the dialog.</summary>
    void TraceMannequin() => Trace(TRACE_OFFSET with { X = MANNEQUIN_OFF_CENTRE * camera2D.Aspect }, mayLeaveMap: true);

    void MoveCharacters(PointF zirizTo, PointF vudivuTo)
    {
        moveChore1.SafeCancel();
        moveChore2.SafeCancel();
        moveChore1 = Chore.Execute(CharacterMoveChore, "ziriz", zirizTo);
        moveChore2 = Chore.Execute(CharacterMoveChore, "vudivu", vudivuTo);
    }

    IEnumerator CharacterMoveChore(string characterId, PointF dest)
    {
        if (characterViewModule.FindCharacterByCellPosition(new(dest)) != null) yield return WaitFor.Seconds(TAKEN_CELL_WAIT);
        if (characterViewModule.FindCharacter(characterId) is not { } walker) yield break;
        yield return walker.PlayMove(dest);
        if (walker.IsInitialized && targetCharacter.IsInitialized) walker.SetDirection(walker.GetDirection(targetCharacter));
    }

    void InitFocusIndicator() => focusIndicator ??= TemplatePool.Spawn("UI/FocusIndicator", "UIRoot/TownCanvas", "FocusIndicator");

    void ClearFocusIndicator()
    {
        if (focusIndicator) TemplatePool.Despawn(focusIndicator);
        focusIndicator = null;
    }

    [FSM(State.Idle)]
    void Handler(TownCanvasController.CharacterSelectionStarted msg)
    {
        if (IsSelectable(msg.TargetCharacter)) SwitchToInteraction(msg.TargetCharacter);
    }

    [FSM(State.Idle)]
    IEnumerator UpdateIdle(Updating msg)
    {
        // A cutscene that began meanwhile has already ended the selection, and keeps the camera.
        if (fsm.PrevState != State.Idle && GameSystem.FindModule<TownCutscene>() is not { IsOnPlaying: true })
            yield return Exitable.Dispatch(new TownCanvasController.CharacterSelectionEnded());
    }

    [FSM(State.InteractionCharacter)]
    IEnumerator UpdateCharacter(Updating msg)
    {
        yield return AtEnd.GoOn(() => fsm.SwitchTo(State.Idle));
        if (!targetCharacter.IsInitialized) yield break;
        Trace(TRACE_OFFSET);
        var request = new WardrobeCanvasController.EnterRequest { TargetCharacter = targetCharacter };
        yield return WaitFor.Reply(request);
        if (request.Success) yield return WaitFor.Message<WardrobeCanvasController.Closing>();
    }

    [FSM(State.InteractionMannequin)]
    IEnumerator UpdateMannequin(Updating msg)
    {
        yield return AtEnd.GoOn(() => fsm.SwitchTo(State.Idle));
        if (!targetCharacter.IsInitialized) yield break;
        TraceMannequin();

        // Interactions stop first, because one that was stopped later would leave the partners standing halfway.
        townInteraction.StopAll();
        MoveCharacters(targetCharacter.Position + new PointF(-1, 0), targetCharacter.Position + new PointF(0, -1));
        mannequinDialog = MannequinDialog.Show(targetCharacter);
        yield return mannequinDialog.WaitForOpen();
        InitFocusIndicator();
        yield return mannequinDialog.WaitForClosing();
        ClearFocusIndicator();

        if (!targetCharacter.IsInitialized) yield break;
        townCameraController.StopTraceTargetObject(skipCameraSizeChange: false);
        Trace(TRACE_OFFSET, mayLeaveMap: true);
        MoveCharacters(ZIRIZ_PLACE, VUDIVU_PLACE);
        yield return WaitFor.Seconds(TRACE_DURATION);
    }

    [FSM(State.InteractionMannequin)]
    void Handler(UIRoot.Changed msg)
    {
        if (targetCharacter.IsInitialized && mannequinDialog is { IsClose: false }) TraceMannequin();
    }
}
