using System.Collections;

namespace Varnok;

// The dark with a hole in it, the arrow and the text. The button under the hole answers only once all of that is in place.
public partial class TownTutorial
{
    const string CANVAS = "UIRoot/TransitionCanvas";
    const float SETTLE_DELAY = 0.2f, WORLD_MAP_DELAY = 1, HOLE_DURATION = 0.3f, HOLE_ALPHA = 0.85f;
    const float TEXT_BOX_WIDTH = 900, TEXT_BOX_HEIGHT = 200;

    /// <summary>World units from the target to the arrow.</summary>
    const float ARROW_DISTANCE = 0.45f;

    /// <summary>Seconds of a quiet town after which a button that has not come never will: the studio hides most of them.</summary>
    const float PATIENCE = 5;

    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;
    [SceneObject(CANVAS)] readonly Canvas transitionCanvas = null!;
    [SceneObject(CANVAS + "/Foreground")] readonly Image transitionRaycaster = null!;
    [Injection] readonly TransitionModule transitionModule = null!;

    readonly List<SceneNode> tutorialObjects = [];
    [Managed] Chore? playTutorialChore;

    /// <param name="TextId">Empty: the arrow says it all.</param>
    /// <param name="RadiusFactor">The size of the hole.</param>
    readonly record struct MenuFocus(MenuType Menu, string TextId, float RadiusFactor, float TextY = 0)
    {
        /// <summary>The way to the list and to the stage is shown several times, each time in other words.</summary>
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

    /// <summary>It shows the player where to click, or is about to.</summary>
    public bool IsPointing => tutorialObjects.Count > 0 || playTutorialChore is { IsExecuting: true } || nextChore is { IsExecuting: true };

    /// <summary>A quest's scenes and dialogs may go on for long after the step has begun.</summary>
    static bool IsTownBusy() =>
        GameSystem.FindModule<TownCutscene>() is { IsOnPlaying: true } || GameSystem.FindModule<TownStoryDialogV2>() is { IsBusy: true }
        || GameSystem.FindModule<DialogModule>()!.AnyVisible();

    void BeginFocus(IEnumerator routine)
    {
        playTutorialChore = Chore.Create(routine);
        playTutorialChore.Execute();
    }

    /// <summary>Also ends a focus that is still waiting for its target.</summary>
    void RemoveFocus()
    {
        playTutorialChore.CancelIfNotOnStack();
        if (tutorialObjects.Count == 0) return;
        TemplatePool.DespawnAll(tutorialObjects);
        transitionRaycaster.RaycastTarget = true;

        // The button may have begun a curtain of its own.
        if (!TransitionManager.OnTransition) TransitionModule.Stop();
    }

    IEnumerator FocusMenuChore(MenuFocus focus)
    {
        var menu = GameSystem.FindModule<TownMenu>()!;
        yield return WaitForTarget(() => menu.GetMenuState(focus.Menu) == MenuEntity.State.Show);
        yield return WaitFor.GameSeconds(SETTLE_DELAY);

        var button = SceneNodeEx.Find<RectTransform>($"UIRoot/TownMenuCanvas/{focus.Menu}")!;
        var target = button.FindChildByName("Center")?.Position ?? button.ToWorld(new(button.Rect.Center, 0));
        var middle = cameraUI.WorldToViewport(Vector3.Zero).AsVector2();
        var radius = Vector2.Distance(middle, cameraUI.WorldToViewport(new(focus.RadiusFactor, 0, 0)).AsVector2());

        // From above for the bottom row, from the middle of the window for the columns.
        var side = (focus.Menu & MenuType.Bottom) != 0 ? Vector2.UnitY : new Vector2(target.X < 0 ? 1 : -1, 0);
        OpenHole(HolePlaceOf(target), radius);
        var textId = focus.CurrentTextId;
        PointAt(target, side, textId.Length == 0 || Tutorial.IsCleared(textId) ? "" : I18N.GetText(textId), focus.TextY);
        yield return LetClicksThrough();
        EnableOnly(CurrentKind == Kind.QuestMenuFocusStart ? MenuType.All : focus.Menu);
    }

    IEnumerator FocusRegionChore(string regionId, string text, float textY)
    {
        var worldMap = GameSystem.FindModule<WorldMapModule>()!;
        yield return WaitForTarget(() => worldMap.IsWorldMapOpened() && worldMap.GetRegionIcon(regionId) != null);
        worldMap.ForceTargetId = regionId;
        yield return WaitFor.GameSeconds(WORLD_MAP_DELAY);

        // The building stands above its name.
        var target = worldMap.GetRegionIcon(regionId)!.Position;
        var radius = Vector2.Distance(new(0.7f), cameraUI.WorldToViewport(new(0.5f, 0, 0)).AsVector2());
        OpenHole(HolePlaceOf(target) + new Vector2(0, 0.125f), radius);
        PointAt(target, Vector2.UnitY, text, textY);
        yield return LetClicksThrough();
    }

    /// <summary>Ends with the target in plain sight; or it ends the whole focus, and the chain with it.</summary>
    IEnumerator WaitForTarget(Func<bool> isThere)
    {
        for (var waited = 0f; waited < PATIENCE && (!isThere() || IsTownBusy()); waited += IsTownBusy() ? 0 : Time.Delta) yield return WaitFor.Update();

        // The wardrobe leaves its curtain closed for us.
        while (transitionModule.IsInTransit) yield return WaitFor.Update();
        if (TransitionManager.OnTransition) yield return TransitionManager.TransitionOffWithWaiting();
        if (isThere()) yield break;
        EngineConsole.Info($"TUTORIAL : {CurrentKind} has nothing to point at");
        SwitchTo(Kind.None);
        yield return Exit.AllChoreChain();
    }

    Vector2 HolePlaceOf(Vector3 target) => cameraUI.WorldToViewport(target).AsVector2() * 2 - Vector2.One;

    /// <param name="side">Where the arrow lies, seen from the target.</param>
    void PointAt(Vector3 target, Vector2 side, string text, float textY)
    {
        var arrow = Spawn("UI/TutorialArrow", "Arrow");
        arrow.Position = new(target.AsVector2() + side * ARROW_DISTANCE, 0);
        arrow.LocalEuler = new(0, 0, MathF.Atan2(-side.Y, -side.X) / EngineMath.DegToRad);
        if (text.Length == 0) return;

        var boxTr = Spawn(TutorialTextBox.TEMPLATE, "TutorialTextBox");
        var box = boxTr.GetComponent<TutorialTextBox>()!;
        TutorialTextBox.TutorialCharacterId = CharacterViewModule.DEFAULT_CHARACTER_ID;
        box.SetText(text, fontSizeRate: 1);
        box.SetRect(TEXT_BOX_WIDTH, TEXT_BOX_HEIGHT);
        box.SetTouchEnable(false);
        box.SetCharacterSortingOrder(transitionCanvas.SortingOrder + 1);
        box.SetCursorBlink(false);
        boxTr.AnchoredPosition = new(0, textY);
        box.PlayTween();
    }

    RectTransform Spawn([Names(NameKind.Template)] string template, string name)
    {
        var node = TemplatePool.Spawn(template, transitionCanvas.Transform, name)!;
        tutorialObjects.Add(node);
        node.SetActive(true);
        return (RectTransform)node.Transform;
    }

    /// <summary>Before anything is put on the canvas: a curtain that begins switches it off and on.</summary>
    static void OpenHole(Vector2 pos, float radius) =>
        TransitionModule.TutorialFocus(TransitionDirection.Out, HOLE_DURATION, pos, HOLE_ALPHA, radius, multiply: Vector2.One);

    IEnumerator LetClicksThrough()
    {
        yield return WaitFor.Seconds(HOLE_DURATION);
        transitionRaycaster.RaycastTarget = false;
    }
}
