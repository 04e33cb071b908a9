using System.Collections;
using static Varnok.CharacterAnimation;

namespace Varnok;

/// <summary>A character in the town. It walks on the grid, makes gestures and speaks as scenes tell it to.</summary>
public partial class Character : DisposableEntity<string, CompositeRigCharacter>
{
    /// <summary>The priority of gestures among all that wait for the same messages.</summary>
    const int GESTURE_PRIORITY = 3000;

    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject("2DRoot/GridMap")] readonly GridMap gridMap = null!;

    [Injection] readonly WardrobeModule wardrobeModule = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly CharacterViewModule viewModule = null!;

    [Managed] Chore? walkChore, playAnimChore;

    readonly CharacterAnimation animation = new();
    readonly CharacterSpeech speech = new();
    readonly FSM<State> fsm = new();
    CompositeRigCharacter composite = null!;

    /// <summary>What controls the character at the moment.</summary>
    public enum State { Idle, PlayCutscene, Animate, Pause, TownInteraction }

    public string CharacterId { get; set; } = "";
    public CharacterSpecialty Specialty { get; set; }
    public State CurrentState => fsm.CurrentState;

    /// <summary>Whether the character is a mannequin, which can be moved but never plays an animation.</summary>
    public bool IsMannequin => (Specialty & CharacterSpecialty.Mannequin) != 0;

    public override void Update()
    {
        if (traceTarget is { IsInitialized: true }) SetCharacterDirection(GetDirection(traceTarget));
        fsm.Update();
    }

    /// <summary>Moves the speech bubble, after characters and camera have moved.</summary>
    public void UpdateSpeech() => speech.Update();

    public void ChangeState(State next, bool recurrentable = false) => fsm.SwitchTo(next, recurrentable);

    public SceneNode GetSceneNode() => composite.Tr.Node;
    public bool IsHumanType() => composite.IsHumanType();
    public BodyType GetBodyType() => composite.GetBodyType();
    public RigCharacter GetRigCharacter() => composite.GetRigCharacter();
    public Bounds GetBounds() => composite.GetBounds();
    public int GetSortingOrder() => composite.SortingOrder;
    public void SetSortingOrder(int order) => composite.SortingOrder = order;

    /// <summary>Returns the position of a bone or slot on the screen, in pixels.</summary>
    public Vector2 CalcScreenPoint(string part) => camera2D.WorldToScreen(composite.GetBonePosition(part)).AsVector2();

    public bool CheckRectContainsPoint(Vector2 point) => GetBounds().Contains(new(point, 0));

    /// <summary>Whether all corners of the character lie in the box, or at least one if that is allowed.</summary>
    public bool CheckBoundsContainsRect(Bounds box, bool allowOnePoint)
    {
        var own = GetBounds();
        Vector3[] corners = [new(own.Min.X, own.Min.Y, 0), new(own.Min.X, own.Max.Y, 0), new(own.Max.X, own.Min.Y, 0), new(own.Max.X, own.Max.Y, 0)];
        return allowOnePoint ? corners.Any(corner => box.Contains(corner)) : corners.All(corner => box.Contains(corner));
    }

    /// <summary>Returns the name in the player's language, else in English, else the id; empty for an unknown character.</summary>
    public string GetCharacterName()
    {
        if (GameDB.CharacterTable.Find(CharacterId) is not { } row)
        {
            EngineConsole.Warning("Character DB에 존재하지 않는 캐릭터입니다. " + CharacterId);
            return "";
        }
        return row.LocalizedName;
    }

    /// <summary>Puts on a costume and shows it at once. Returns false when the item is empty.</summary>
    public bool SetCostume(CostumeItem item)
    {
        if (!composite.SetCostume(item)) return false;
        composite.Apply();
        return true;
    }

    /// <summary>Puts on the clothes that the wardrobe has for the character.</summary>
    /// <param name="refreshRig">Also updates the base look, which may have changed.</param>
    public void UpdateCharacterParts(bool refreshRig)
    {
        if (refreshRig && wardrobeModule.FindRigByCharacterId(CharacterId) is { } rig) composite.ApplyRow(rig);
        if (composite.Info != null) wardrobeModule.UpdateCharacterParts(CharacterId, composite);
    }

    public void PlayIdle(IdleAnimType kind, bool queueAtTail = false)
    {
        if (!IsMannequin) animation.PlayIdle(kind, queueAtTail);
    }

    /// <summary>Plays an animation. Returns false when it can't play.</summary>
    public bool Play(AnimType type, bool isLoop) => !IsMannequin && animation.Play(type, isLoop);

    /// <summary>Makes one gesture and then returns to idle animations; does nothing while a scene controls the character.</summary>
    public void Animate(AnimType type)
    {
        if (CurrentState == State.PlayCutscene) return;
        fsm.SwitchTo(State.Animate);
        if (!Play(type, isLoop: false)) fsm.SwitchTo(State.Idle);
    }

    /// <summary>Plays the gesture of a script to its end. Characters who are walking skip it.</summary>
    /// <param name="repeat">How often to play it. 0 repeats it for ever; the routine then ends at once, unless it awaits a click.</param>
    public IEnumerator PlayAnimation(AnimType type, bool skipWhenForegroundClicked, int repeat)
    {
        if (IsWalking) yield break;
        playAnimChore.SafeCancel();
        yield return Await(playAnimChore = Chore.Execute(PlayAnimationImpl(type, skipWhenForegroundClicked, repeat)));
    }

    public IEnumerator PlaySpeech(CharacterSpeech.SpeechType speechType, CharacterSpeech.BubbleType bubbleType, string content) =>
        speech.PlaySpeech(speechType, bubbleType, content);

    protected override bool OnInitialize(string characterId, CompositeRigCharacter figure)
    {
        composite = figure;
        CharacterId = characterId;
        Specialty = GameDB.CharacterTable.Find(characterId)?.Specialty ?? CharacterSpecialty.None;
        UpdateCharacterParts(refreshRig: false);
        animation.Initialize(composite);
        speech.Initialize(this);
        fsm.Setup(this, State.Idle);
        return true;
    }

    protected override void OnCleanup()
    {
        var node = GetSceneNode();
        gridMap.RemoveCharacterGridInfo(CharacterId);
        fsm.Cleanup();
        animation.Cleanup();
        speech.Cleanup();
        composite.Cleanup();
        traceTarget = null;
        SceneNodeEx.Destroy(node);
    }

    /// <summary>
    /// Waits for an action. When another one has cut it off, the script goes on only in the next frame: at once, its next step would
    /// begin inside the call that cut it off, and run beside the new action with nobody to end it.
    /// </summary>
    static IEnumerator Await(Chore act)
    {
        if (act.IsExecuting) yield return WaitFor.Chore(act);
        if (act.IsCanceled) yield return WaitFor.Update();
    }

    IEnumerator PlayAnimationImpl(AnimType type, bool skipWhenForegroundClicked, int repeat)
    {
        if (repeat == 0 && Play(type, isLoop: true))
        {
            if (!skipWhenForegroundClicked) yield break;
            yield return WaitFor.Message<TownCutscene.ForegroundClicked>();
        }
        for (var i = 0; i < repeat && Play(type, isLoop: false); i++)
        {
            var end = WaitFor.Messages();
            end.Kind<AnimationCompleted>(animation, GESTURE_PRIORITY);
            if (skipWhenForegroundClicked) end.Kind<TownCutscene.ForegroundClicked>(filter: null, GESTURE_PRIORITY);
            yield return end;
            if (end.Message is TownCutscene.ForegroundClicked) break;
        }
        ReturnToIdle();
    }

    void ReturnToIdle() => PlayIdle(CurrentState is State.PlayCutscene or State.TownInteraction ? IdleAnimType.Talking : IdleAnimType.Standing);

    void StopActing()
    {
        StopMoving();
        speech.StopSpeech();
    }

    /// <summary>Stops the character's walk, as it would otherwise glide on without moving its legs, to a cell that may be taken.</summary>
    [FSM(State.Idle)]
    void BeginIdle(BeginState msg)
    {
        StopMoving();
        PlayIdle(IdleAnimType.Standing);
    }

    [FSM(State.PlayCutscene), FSM(State.TownInteraction)]
    void BeginScript(BeginState msg) => PlayIdle(IdleAnimType.Talking);

    [FSM(State.PlayCutscene), FSM(State.TownInteraction)]
    void EndScript(EndState msg)
    {
        StopActing();
        traceTarget = null;
    }

    [FSM(State.PlayCutscene)]
    void OnActionCanceled(TownCutscene.CharacterActionCanceled msg)
    {
        if (msg.CharacterId != CharacterId) return;
        if (msg.ActionType is not (TownCutsceneAction.ActionType.Move or TownCutsceneAction.ActionType.Animation or TownCutsceneAction.ActionType.Speech))
            return;
        StopActing();
        PlayIdle(IdleAnimType.Talking);
    }

    [FSM(State.Animate)]
    IEnumerator UpdateAnimate(Updating msg)
    {
        yield return WaitFor.Message<AnimationCompleted>(animation);
        yield return Exit.SwitchTo(fsm, State.Idle);
    }

    [FSM(State.Pause)]
    void BeginPause(BeginState msg)
    {
        speech.StopSpeech();
        animation.Stop();
    }
}
