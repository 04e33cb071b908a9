using System.Collections;

namespace Varnok;

// This part darkens the screen except for a hole, and shows an arrow and a text. The button in the hole only takes clicks when all of that
// is in place.
public partial class TownTutorial
{
    const string CANVAS = "UIRoot/TransitionCanvas";
    const float SETTLE_DELAY = 0.2f, WORLD_MAP_DELAY = 1, HOLE_DURATION = 0.3f, HOLE_ALPHA = 0.85f;
    const float TEXT_BOX_WIDTH = 900, TEXT_BOX_HEIGHT = 200;

    /// <summary>The distance from the target to the arrow, in world units.</summary>
    const float ARROW_DISTANCE = 0.45f;

    /// <summary>The seconds in a quiet town after which a missing button is given up. The photo studio hides most buttons.</summary>
    const float PATIENCE = 5;

    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;
    [SceneObject(CANVAS)] readonly Canvas transitionCanvas = null!;
    [SceneObject(CANVAS + "/Foreground")] readonly Image transitionRaycaster = null!;
    [Injection] readonly TransitionModule transitionModule = null!;

    readonly List<SceneNode> tutorialObjects = [];
    [Managed] Chore? playTutorialChore;

    /// <summary>Tells where the current target is.</summary>
    Func<Aim> takeAim = null!;

    /// <param name="Side">The direction from the target to the arrow.</param>
    /// <param name="Hole">The place of the hole in the darkness, from -1 to 1.</param>
    readonly record struct Aim(Vector2 Target, Vector2 Side, Vector2 Hole, float Radius)
    {
        public Vector3 Arrow => new(Target + Side * ARROW_DISTANCE, 0);
    }

    /// <param name="TextId">The id of the text; empty if the arrow says it all.</param>
    /// <param name="RadiusFactor">The size of the hole.</param>
    readonly record struct MenuFocus(MenuType Menu, string TextId, float RadiusFactor, float TextY = 0)
    {
        /// <summary>The id of the text. The way to the list and to the stage is shown several times, each time in other words.</summary>
        public string CurrentTextId => (Menu, SyncResources.StageNumber) switch
        {
            (MenuType.PlayStage, 3) => "tutorial_townEnterStage_3",
            (MenuType.PlayStage, 4) => "tutorial_townEnterStage_4",
            (MenuType.StoryQuest, 3) => "tutorial_townEnterTodo_3",
            (MenuType.StoryQuest, 4) => "tutorial_townEnterTodo_4",
            (MenuType.StoryQuest, QUEST_REMINDER_STAGE) => "tutorial_townEnterTodo_12",
            _ => TextId,
        };
    }

    /// <summary>Whether the tutorial shows the player where to click, or is about to.</summary>
    public bool IsPointing => tutorialObjects.Count > 0 || playTutorialChore is { IsExecuting: true } || nextChore is { IsExecuting: true };

    /// <summary>Whether a quest's cutscenes and dialogs are still going on, as they may for long after the step has begun.</summary>
    static bool IsTownBusy() =>
        GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } || GameSystem.FindModule<TownStoryDialogV2>() is { IsBusy: true }
        || GameSystem.FindModule<DialogModule>()!.AnyVisible();

    void BeginFocus(IEnumerator routine)
    {
        playTutorialChore = Chore.Create(routine);
        // Its darkness takes all clicks.
        playTutorialChore.WhenFailed(GiveUp);
        playTutorialChore.Execute();
    }

    /// <summary>Removes the darkness, arrow and text. Also ends a focus that is still waiting for its target.</summary>
    void RemoveFocus()
    {
        playTutorialChore.CancelIfNotOnStack();
        if (tutorialObjects.Count == 0) return;
        TemplatePool.DespawnAll(tutorialObjects);
        transitionRaycaster.RaycastTarget = true;

        // The button may have started to close a curtain of its own, which must go on.
        if (!TransitionManager.OnTransition) TransitionModule.Stop();
    }

    IEnumerator FocusMenuChore(MenuFocus focus)
    {
        var menu = GameSystem.FindModule<TownMenu>()!;
        yield return WaitForTarget(() => menu.GetMenuState(focus.Menu) == MenuEntity.State.Show);
        yield return WaitFor.GameSeconds(SETTLE_DELAY);

        var button = SceneNodeEx.Find<RectTransform>($"UIRoot/TownMenuCanvas/{focus.Menu}")!;
        var textId = focus.CurrentTextId;
        var text = textId.Length == 0 || Tutorial.IsCleared(textId) ? "" : I18N.GetText(textId);
        yield return PointAt(() => AimAtMenu(button, focus), text, focus.TextY);
        EnableOnly(CurrentKind == Kind.QuestMenuFocusStart ? MenuType.All : focus.Menu);
    }

    Aim AimAtMenu(RectTransform button, MenuFocus focus)
    {
        var target = button.FindChildByName("Center")?.Position ?? button.ToWorld(new(button.Rect.Center, 0));
        var middle = cameraUI.WorldToViewport(Vector3.Zero).AsVector2();
        var radius = Vector2.Distance(middle, cameraUI.WorldToViewport(new(focus.RadiusFactor, 0, 0)).AsVector2());

        // The arrow comes from above for the bottom row, and from the middle of the window for the columns at the sides.
        var side = (focus.Menu & MenuType.Bottom) != 0 ? Vector2.UnitY : new Vector2(target.X < 0 ? 1 : -1, 0);
        return new(target.AsVector2(), side, HolePlaceOf(target), radius);
    }

    IEnumerator FocusRegionChore(string regionId, string text, float textY)
    {
        var worldMap = GameSystem.FindModule<WorldMapModule>()!;
        yield return WaitForTarget(() => worldMap.IsWorldMapOpened() && worldMap.GetRegionIcon(regionId) != null);
        worldMap.ForceTargetId = regionId;
        yield return WaitFor.GameSeconds(WORLD_MAP_DELAY);

        var icon = worldMap.GetRegionIcon(regionId)!;
        yield return PointAt(() => AimAtRegion(icon), text, textY);
    }

    Aim AimAtRegion(RectTransform icon)
    {
        // The building is above its name, so the hole is there as well.
        var radius = Vector2.Distance(new(0.7f), cameraUI.WorldToViewport(new(0.5f, 0, 0)).AsVector2());
        return new(icon.Position.AsVector2(), Vector2.UnitY, HolePlaceOf(icon.Position) + new Vector2(0, 0.125f), radius);
    }

    /// <summary>Waits until the target is visible. If it doesn't come, ends the tutorial and all routines that wait for this.</summary>
    IEnumerator WaitForTarget(Func<bool> isThere)
    {
        for (var waited = 0f; waited < PATIENCE && (!isThere() || IsTownBusy()); waited += IsTownBusy() ? 0 : Time.Delta) yield return WaitFor.Update();

        // The wardrobe leaves its curtain closed, so that it can be opened here.
        while (transitionModule.IsInTransit) yield return WaitFor.Update();
        if (TransitionManager.OnTransition) yield return TransitionManager.TransitionOffWithWaiting();
        if (isThere()) yield break;
        EngineConsole.Info($"TUTORIAL : {CurrentKind} has nothing to point at");
        SwitchTo(Kind.None);
        yield return Exit.AllChoreChain();
    }

    Vector2 HolePlaceOf(Vector3 target) => cameraUI.WorldToViewport(target).AsVector2() * 2 - Vector2.One;

    /// <summary>Shows hole, arrow and text, and then lets clicks through.</summary>
    IEnumerator PointAt(Func<Aim> takeAim, string text, float textY)
    {
        this.takeAim = takeAim;
        var aim = takeAim();
        // This comes before anything on the canvas, which it switches off and on.
        TransitionModule.TutorialFocus(TransitionDirection.Out, HOLE_DURATION, aim.Hole, HOLE_ALPHA, aim.Radius, multiply: Vector2.One);
        var arrow = Spawn("UI/TutorialArrow", "Arrow");
        arrow.Position = aim.Arrow;
        arrow.LocalEuler = new(0, 0, MathF.Atan2(-aim.Side.Y, -aim.Side.X) / EngineMath.DegToRad);
        if (text.Length > 0) SpawnText(text, textY);
        yield return WaitFor.Seconds(HOLE_DURATION);
        transitionRaycaster.RaycastTarget = false;
    }

    void SpawnText(string text, float y)
    {
        var boxTr = Spawn(TutorialTextBox.TEMPLATE, "TutorialTextBox");
        var box = boxTr.GetComponent<TutorialTextBox>()!;
        TutorialTextBox.TutorialCharacterId = CharacterViewModule.DEFAULT_CHARACTER_ID;
        box.SetText(text, fontSizeRate: 1);
        box.SetRect(TEXT_BOX_WIDTH, TEXT_BOX_HEIGHT);
        box.SetTouchEnable(false);
        box.SetCharacterSortingOrder(transitionCanvas.SortingOrder + 1);
        box.SetCursorBlink(false);
        boxTr.AnchoredPosition = new(0, y);
        box.PlayTween();
    }

    RectTransform Spawn([Names(NameKind.Template)] string template, string name)
    {
        var node = TemplatePool.Spawn(template, transitionCanvas.Transform, name)!;
        tutorialObjects.Add(node);
        node.SetActive(true);
        return (RectTransform)node.Transform;
    }

    /// <summary>Points to the new place of the target, as buttons keep to the edges of the window.</summary>
    [Handler]
    IEnumerator Handler(UIRoot.Changed msg)
    {
        // The buttons move with the next layout.
        yield return WaitFor.Update();
        if (tutorialObjects.Count == 0) yield break;
        var aim = takeAim();
        TransitionModule.MoveFocus(aim.Hole, aim.Radius);
        tutorialObjects[0].Transform.Position = aim.Arrow;
    }
}
