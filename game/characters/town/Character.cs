using System.Collections;
using static Varnok.CharacterAnimation;

namespace Varnok;

/// <summary>Somebody in the town: a figure on the grid that walks, gestures and speaks as scenes tell it to.</summary>
public partial class Character : DisposableEntity<string, CompositeRigCharacter>
{
    /// <summary>Of the waits of a gesture, among the others who hear the same messages.</summary>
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

    /// <summary>Who has a say over the character.</summary>
    public enum State { Idle, PlayCutscene, Animate, Pause, TownInteraction }

    public string CharacterId { get; set; } = "";
    public CharacterSpecialty Specialty { get; set; }
    public State CurrentState => fsm.CurrentState;

    /// <summary>A mannequin can be moved, but never stirs.</summary>
    public bool IsMannequin => (Specialty & CharacterSpecialty.Mannequin) != 0;

    public override void Update()
    {
        if (traceTarget is { IsInitialized: true }) SetCharacterDirection(GetDirection(traceTarget));
        fsm.Update();
    }

    /// <summary>Lets the bubble follow, once walkers and camera have moved.</summary>
    public void UpdateSpeech() => speech.Update();

    public void ChangeState(State next, bool recurrentable = false) => fsm.SwitchTo(next, recurrentable);

    public SceneNode GetSceneNode() => composite.Tr.Node;
    public bool IsHumanType() => composite.IsHumanType();
    public BodyType GetBodyType() => composite.GetBodyType();
    public RigCharacter GetRigCharacter() => composite.GetRigCharacter();
    public Bounds GetBounds() => composite.GetBounds();
    public int GetSortingOrder() => composite.SortingOrder;
    public void SetSortingOrder(int order) => composite.SortingOrder = order;

    /// <summary>Where a bone or a slot is, in pixels.</summary>
    public Vector2 CalcScreenPoint(string part) => camera2D.WorldToScreen(composite.GetBonePosition(part)).AsVector2();

    public bool CheckRectContainsPoint(Vector2 point) => GetBounds().Contains(new(point, 0));

    /// <summary>Whether all corners of the figure lie in the box, or at least one.</summary>
    public bool CheckBoundsContainsRect(Bounds box, bool allowOnePoint)
    {
        var own = GetBounds();
        Vector3[] corners = [new(own.Min.X, own.Min.Y, 0), new(own.Min.X, own.Max.Y, 0), new(own.Max.X, own.Min.Y, 0), new(own.Max.X, own.Max.Y, 0)];
        return allowOnePoint ? corners.Any(corner => box.Contains(corner)) : corners.All(corner => box.Contains(corner));
    }

    /// <summary>In the player's language, else in English, else the id.</summary>
    public string GetCharacterName()
    {
        if (GameDB.CharacterTable.Find(CharacterId) is not { } row)
        {
            EngineConsole.Warning("Character DB에 존재하지 않는 캐릭터입니다. " + CharacterId);
            return "";
        }
        return row.LocalizedName;
    }

    /// <summary>Shows the item at once; false when it is none.</summary>
    public bool SetCostume(CostumeItem item)
    {
        if (!composite.SetCostume(item)) return false;
        composite.Apply();
        return true;
    }

    /// <summary>Puts on what the wardrobe says.</summary>
    /// <param name="refreshRig">The base look may have changed, too.</param>
    public void UpdateCharacterParts(bool refreshRig)
    {
        if (refreshRig && wardrobeModule.FindRigByCharacterId(CharacterId) is { } rig) composite.ApplyRow(rig);
        if (composite.Info != null) wardrobeModule.UpdateCharacterParts(CharacterId, composite);
    }

    public void PlayIdle(IdleAnimType kind, bool queueAtTail = false)
    {
        if (!IsMannequin) animation.PlayIdle(kind, queueAtTail);
    }

    /// <summary>False when nothing plays.</summary>
    public bool Play(AnimType type, bool isLoop) => !IsMannequin && animation.Play(type, isLoop);

    /// <summary>One gesture and back to idling, unless a scene has the character.</summary>
    public void Animate(AnimType type)
    {
        if (CurrentState == State.PlayCutscene) return;
        fsm.SwitchTo(State.Animate);
        if (!Play(type, isLoop: false)) fsm.SwitchTo(State.Idle);
    }

    /// <summary>A gesture of a script, to its end. Somebody who walks leaves it out.</summary>
    /// <param name="repeat">0: for ever; the routine ends at once then, unless it waits for the click.</param>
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
    /// Whoever is cut off goes on only in the next frame. Else their next step would begin inside the call that cuts them off, and
    /// run on beside the newcomer's with nobody to end it.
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

    /// <summary>Whoever went on walking would glide on standing legs, and to a cell that somebody else may have taken.</summary>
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
