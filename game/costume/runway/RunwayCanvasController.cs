/*
 * Fades and slides the runway in and out of view, zooms it, and dresses and animates its
 * characters, in answer to messages and direct calls. ShowCall, HideCall and MoveRequest all run
 * through Move, where moveNumber lets the newest win and the overtaken handler settles what it
 * left half done. SetOpacity also decides whether the town camera draws, so opacity 1 may only be
 * set while the runway is open, and Close gives the town back. Measure fits the stage and both
 * characters to the canvas again when its size changes.
 */
using System.Collections;

namespace Varnok;

/// <summary>The stage on which a character tries on clothes and poses. The screens beside it control it by messages.</summary>
public partial class RunwayCanvasController : Module
{
    /// <summary>The position of the runway when a panel is open beside it.</summary>
    public const float WARDROBE_MODE_CANVAS_X_POSITION = -340;

    const string CANVAS = "UIRoot/RunwayCanvas";
    const float HIDE_POSITION_OFFSET = 200;
    const float SHOW_SECONDS = 0.8f, HIDE_SECONDS = 0.4f, ZOOM_SECONDS = 0.5f;

    /// <summary>These sizes are for a canvas of the reference height.</summary>
    const float REFERENCE_HEIGHT = 720, CHARACTER_SCALE = 45, ZOOM_IN = 2, EXTRA_CHARACTER_X = 110;

    /// <summary>The height to which the runway moves so that the face is in the middle of the screen.</summary>
    const float HUMAN_ZOOM_Y = -270, ANIMAL_ZOOM_Y = 320;

    [SceneObject("2DRoot/Camera")] readonly Camera townCamera = null!;
    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject(CANVAS)] readonly RectTransform canvasTr = null!;
    [SceneObject(CANVAS + "/Runway")] readonly RectTransform runwayTr = null!;
    [SceneObject(CANVAS + "/Runway")] readonly CanvasGroup runwayGroup = null!;
    [SceneObject(CANVAS + "/Runway/Stage")] readonly RectTransform stageTr = null!;
    [SceneObject(CANVAS + "/CharacterOrigin")] readonly RectTransform characterOriginTr = null!;
    [SceneObject(CANVAS + "/Runway/Fx_house_clothes_loop_light")] readonly SceneNode loopLightFx = null!;
    [SceneObject(CANVAS + "/Runway/Fx_house_clothes_change_01")] readonly SceneNode changeFx = null!;

    [Injection] readonly WardrobeModule wardrobeModule = null!;

    /// <summary>
    /// Holds the loop that PlayRepeatedly starts. PlayIdle and Close cancel it, because a loop left
    /// running would go on starting animations.
    /// </summary>
    [Managed] Chore? animationChore;

    readonly CharacterAnimation animation = new(), extraCharacterAnimation = new();
    Vector2 measuredSize;
    /// <summary>
    /// Set by ZoomCanvas and cleared by each Move as it starts. Measure reads it to know whether
    /// the zoom must be aimed again after a resize.
    /// </summary>
    bool isZoomedIn;
    int townLayers;

    /// <summary>The number of the latest show, hide or move. Earlier ones see that it has changed, and stop.</summary>
    int moveNumber;

    public CompositeRigCharacter RigCharacter { get; private set; } = null!;

    /// <summary>A second character for photos; it has no body until the player chooses one.</summary>
    public CompositeRigCharacter ExtraRigCharacter { get; private set; } = null!;
    public string SelectedCharacterId { get; private set; } = "";
    public string CurrentRigId { get; private set; } = "";

    /// <summary>True from the start of showing the runway to the end of hiding it.</summary>
    public bool IsVisible { get; private set; }
    public Vector2 RunwayPosition { get => runwayTr.AnchoredPosition; set => runwayTr.AnchoredPosition = value; }
    public float RunwayZoom { get => runwayTr.LocalScale.X; set => runwayTr.LocalScale = new(value, value, 1); }

    /// <summary>The height of the canvas, in reference heights; above 1 in a window that is narrower than usual.</summary>
    float HeightRatio => canvasTr.Rect.height / REFERENCE_HEIGHT;
    /// <summary>
    /// Lies 200 units beyond the left edge, counted from the middle of the canvas: a width of 1280
    /// gives -640 - 200 = -840.
    /// </summary>
    float HidePositionX => -canvasTr.Rect.width / 2 - HIDE_POSITION_OFFSET;

    public override void OnRegistered()
    {
        canvasTr.SetActive(false);
        // Must be read before SetOpacity first gets 1, which sets the mask to 0. A mask saved
        // after that would leave the town undrawn for good.
        townLayers = townCamera.CullingMask;
        // The two sorting orders put both characters in front of the canvas, and the extra one in
        // front of the first.
        RigCharacter = CreateCharacter(x: 0, flipX: false, canvas.SortingOrder + 1, animation);
        ExtraRigCharacter = CreateCharacter(EXTRA_CHARACTER_X, flipX: true, canvas.SortingOrder + 2, extraCharacterAnimation);
        SetUpScreenshotModes();
        loopLightFx.SetActive(false);
        changeFx.SetActive(false);
        // Comes after both characters are created, because it sets their scale.
        Measure();
    }

    public override void OnUnregistering()
    {
        // Closing first stops the animation and restores the town camera's layers while the
        // characters still exist.
        Close();
        animation.Cleanup();
        extraCharacterAnimation.Cleanup();
        UICharacterManager.Cleanup(RigCharacter);
        UICharacterManager.Cleanup(ExtraRigCharacter);
        screenshotModeTr.SetActive(false);
    }

    public override void Update()
    {
        // A resize while the runway is hidden isn't lost: measuredSize keeps the old size, so the
        // first update after showing sees the difference.
        if (IsVisible && canvasTr.Rect.Size != measuredSize) Measure();
    }

    /// <summary>Zooms to the face, or back to the whole character.</summary>
    public void ZoomCanvas(bool zoomIn, float xPos)
    {
        // The zoom is divided by HeightRatio because the characters already grow with the canvas.
        // At a height of 720 the target zoom is 2, at 1440 it is 1.
        new MoveRequest
        {
            TargetPosition = CalcCanvasPosition(zoomIn, xPos),
            TargetZoom = zoomIn ? ZOOM_IN / HeightRatio : 1,
            Interval = ZOOM_SECONDS,
            Easing = Easing.Equation.CubicOut,
        }.Request();
        // Set after the request because Move clears the flag when it starts. If a later move takes
        // over, that one clears it again.
        isZoomedIn = zoomIn;
    }

    CompositeRigCharacter CreateCharacter(float x, bool flipX, int sortingOrder, CharacterAnimation player)
    {
        var character = UICharacterManager.Create("", Vector3.One, new(x, 0, 0), flipX, sortingOrder, characterOriginTr, worldPositionStays: false);
        player.Initialize(character);
        return character;
    }

    /// <summary>Updates everything that depends on the proportions of the window.</summary>
    void Measure()
    {
        measuredSize = canvasTr.Rect.Size;
        // The constant is negative, so this adds 680 to the width: the stage must still reach the
        // right edge when it is shifted 340 to the left. A 1280 x 720 canvas with a stage of the
        // same size needs 1960 / 1280 = 1.53 across and 1 down.
        var needed = (measuredSize - new Vector2(2 * WARDROBE_MODE_CANVAS_X_POSITION, 0)) / stageTr.Rect.Size;
        // The larger factor serves both directions, which keeps the stage's proportions, and the
        // stage never gets smaller than its own size. In the example above, growth is 1.53.
        var growth = Math.Max(Math.Max(needed.X, needed.Y), 1);
        stageTr.LocalScale = new(growth, growth, 1);
        runwayTr.SizeDelta = stageTr.Rect.Size * growth;
        var scale = HeightRatio * CHARACTER_SCALE / growth;
        RigCharacter.Tr.LocalScale = ExtraRigCharacter.Tr.LocalScale = new(scale, scale, 1);
        MeasureScreenshotModes();
        // The zoom target depends on the canvas height, so a zoomed runway has to move to its new
        // target.
        if (isZoomedIn) ZoomCanvas(zoomIn: true, RunwayPosition.X);
    }

    Vector2 CalcCanvasPosition(bool zoomIn, float xPos)
    {
        if (!zoomIn) return new(xPos, 0);
        // People are framed by their height: Growth 1 gives -270 and Growth 1.1 gives -297, so the
        // runway sinks further for a taller one. This reads Info, so a person must have been
        // applied to RigCharacter before zooming in.
        return new(xPos, RigCharacter.IsHumanType() ? RigCharacter.Info!.Growth * HUMAN_ZOOM_Y : ANIMAL_ZOOM_Y);
    }

    /// <summary>Moves the runway so that no gap shows above or below it.</summary>
    void CorrectRunwayCanvas()
    {
        // Half of the surplus height lies beyond each edge, and that is how far the runway may
        // shift. A runway 720 high at zoom 2 on a canvas of 720 may move 360 either way, so -270
        // stays; at zoom 1 only 0 is left.
        var play = Math.Max(runwayTr.Rect.height * RunwayZoom - canvasTr.Rect.height, 0) / 2;
        RunwayPosition = RunwayPosition with { Y = Math.Clamp(RunwayPosition.Y, -play, play) };
    }

    /// <summary>Sets the runway's opacity. The town isn't drawn while the runway covers it.</summary>
    void SetOpacity(float alpha)
    {
        runwayGroup.Alpha = alpha;
        townCamera.CullingMask = alpha < 1 ? townLayers : 0;
    }

    void SetCharacter(string characterId)
    {
        var isMannequin = WardrobeModule.IsMannequin(characterId);
        SelectedCharacterId = characterId;
        // A mannequin stands still, so the running animation ends before the rig changes, and no
        // idle follows below.
        if (isMannequin) animation.Stop();
        SetRig(CostumeStorage.GetRigId(characterId)!);
        wardrobeModule.UpdateCharacterParts(characterId, RigCharacter);
        RigCharacter.FlipX = isMannequin && CostumeStorage.GetMannequinFlipX(characterId);
        if (!isMannequin) PlayIdle();
    }

    void SetRig(string rigId)
    {
        CurrentRigId = rigId;
        RigCharacter.ApplyRow(RigDB.GetRow(rigId));
    }

    void PlayIdle()
    {
        // Without this, the repeating loop could start its next animation over the idle.
        animationChore.SafeCancel();
        animation.PlayIdle(CharacterAnimation.IdleAnimType.DressRoom, queueAtTail: false);
    }

    void PlayChangeFx()
    {
        // Switching the effect off and on starts it from the beginning.
        changeFx.SetActive(false);
        // The effect belongs to the normal stage and stays off in front of a custom background.
        changeFx.SetActive(!HasCustomBackground);
    }

    /// <param name="play">Starts the next animation; returns false when none can play.</param>
    void PlayRepeatedly(Func<bool> play)
    {
        animationChore.SafeCancel();
        animation.ReleaseIdle();
        animationChore = Chore.Execute(Repeat);

        IEnumerator Repeat()
        {
            // Each round starts one animation and then sleeps until that player reports its end.
            // The loop ends by itself as soon as play returns false.
            while (play())
            {
                PlayChangeFx();
                yield return WaitFor.Message<CharacterAnimation.AnimationCompleted>(animation);
            }
        }
    }

    void PlayRandomRepeatedly(CharacterAnimation.AnimGroup group) => PlayRepeatedly(() => animation.PlayRandom(group, queueAtTail: false));

    /// <summary>Calls the step in each frame with the eased progress from 0 to 1. Returns false when a later move has taken over.</summary>
    IEnumerator<ChoreReturn<bool>> Move(float seconds, Func<float, float> easing, Action<float> step)
    {
        // Taking a new number makes a move still in progress give up after its next frame, before
        // it calls its step again.
        var number = ++moveNumber;
        // Any move ends the zoomed state; ZoomCanvas sets it again for its own.
        isZoomedIn = false;
        for (var tracker = TimeTracker.Create(seconds); !tracker.IsIntervalOver;)
        {
            step(easing(tracker.IntervalRate01));
            yield return ChoreReturn.WaitFor.Update();
            if (number != moveNumber) yield return false;
        }
        // Lands exactly on the target, since the last frame of the loop may fall short of 1.
        step(1);
        yield return true;
    }

    void Close()
    {
        SetOpacity(0);
        RunwayZoom = 1;
        RunwayPosition = new(HidePositionX, 0);
        animationChore.SafeCancel();
        animation.Stop();
        canvasTr.SetActive(false);
        IsVisible = false;
        loopLightFx.SetActive(false);
        changeFx.SetActive(false);
    }

    [Handler]
    IEnumerator Handler(ShowCall call)
    {
        var (from, to) = (HidePositionX, call.RunwayPosition);
        SetCharacter(call.CharacterId);
        canvasTr.SetActive(true);
        IsVisible = true;
        RunwayZoom = 1;
        yield return ChoreReturn.Call(Move(call.Immediately ? 0 : SHOW_SECONDS, Easing.ExpoOut, way =>
        {
            SetOpacity(way);
            RunwayPosition = new(float.Lerp(from, to, way), 0);
        }));
        // A hide may have closed the runway during the wait. Setting the opacity to 1 now would
        // switch off the town camera with nothing in front of it.
        if (!IsVisible) yield break;
        // Needed when a MoveRequest overtakes the show: Move then stops partway and leaves the
        // runway half transparent.
        SetOpacity(1);
        loopLightFx.SetActive(true);
    }

    [Handler]
    IEnumerator Handler(HideCall call)
    {
        // Stays false until the slide reports that another move took over, so the closing step
        // registered next closes the runway in the normal case.
        var stays = false;
        yield return AtEnd.GoOn(() =>
        {
            if (!stays) Close();
        });
        // Stops the particles at the start of the slide, so that those already in the air can
        // fade; Close switches the node off later.
        loopLightFx.Transform.FindDownward<ParticleSystem>()?.Stop();
        var (from, to) = (RunwayPosition, RunwayPosition with { X = HidePositionX });
        var slide = ChoreReturn.Call(Move(call.Immediately ? 0 : HIDE_SECONDS, Easing.ExpoOut, way =>
        {
            SetOpacity(1 - way);
            RunwayPosition = Vector2.Lerp(from, to, way);
        }));
        yield return slide;
        stays = !slide.Value;
        // The move that took over may not touch the opacity, so the half-done fade is undone here.
        // IsVisible is checked because a newer hide may already have closed the runway.
        if (stays && IsVisible) SetOpacity(1);
    }

    [RequestHandler]
    IEnumerator Handler(MoveRequest request)
    {
        if (request.Delay > 0.01f) yield return WaitFor.Seconds(request.Delay);
        // Read after the delay, so that the move starts from wherever the runway is by then and
        // doesn't jump.
        var (position, zoom) = (RunwayPosition, RunwayZoom);
        yield return ChoreReturn.Call(Move(request.Interval, Easing.Select(request.Easing), way =>
        {
            RunwayPosition = Vector2.Lerp(position, request.TargetPosition, way);
            RunwayZoom = float.Lerp(zoom, request.TargetZoom, way);
            // A move with an interval of 0 is placed exactly at its target, without this limit.
            if (request.Interval > 0) CorrectRunwayCanvas();
        }));
        // Replies even when a later move has taken over, so a reply doesn't prove that the target
        // was reached.
        request.Reply();
    }

    [RequestHandler]
    IEnumerator Handler(RandomAnimRequest request)
    {
        // Waits only if an animation has started; otherwise no completion message would come and
        // the reply would never be sent.
        if (animation.PlayRandom(request.AnimGroup, queueAtTail: false)) yield return WaitFor.Message<CharacterAnimation.AnimationCompleted>(animation);
        request.Reply();
    }

    [RequestHandler]
    IEnumerator Handler(AnimRequest request)
    {
        if (animation.Play(request.AnimType, isLoop: false)) yield return WaitFor.Message<CharacterAnimation.AnimationCompleted>(animation);
        request.Reply();
    }

    [Handler]
    void Handler(SetCall call)
    {
        RigCharacter.SetCostume(call.Item);
        RigCharacter.Apply();
    }

    [Handler]
    void Handler(ClearCall call)
    {
        RigCharacter.ClearOverride(call.ItemType);
        RigCharacter.Apply();
    }

    [Handler]
    void Handler(SetColorCall call)
    {
        RigCharacter.SetOverrideColor(call.ItemType, call.PresetItem);
        RigCharacter.Apply();
    }

    [Handler] void Handler(ChangeCharacterCall call) => SetCharacter(call.CharacterId);
    /// <summary>
    /// Changes only the body: SelectedCharacterId, the clothes and the animation aren't set anew as
    /// they are in SetCharacter.
    /// </summary>
    [Handler] void Handler(ChangeRigCall call) => SetRig(call.RigId);
    [Handler] void Handler(FxPlayCall call) => PlayChangeFx();
    [Handler] void Handler(PlayRandomAnimationRepeatedlyCall call) => PlayRandomRepeatedly(call.AnimGroup);

    [Handler]
    void Handler(PlayAnimationRepeatedlyCall call)
    {
        // Copied so that the repeating lambda keeps the type and not the message.
        var type = call.AnimType;
        PlayRepeatedly(() => animation.Play(type, isLoop: false));
    }
}
