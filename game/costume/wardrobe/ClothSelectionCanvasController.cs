/*
 * Offers costumes to one character, shows each one tried on the runway, and puts the confirmed one
 * on the character. Offer fills the panel, clears the old choice and slides the panel in. A click
 * on a cell leads to SetSelected, which dresses the runway character and brings up the OK button.
 * OK hides the panel and starts PlayFarewell, which ends in Finish behind a transition. The target
 * character stays set from Offer until Finish, and the two visibility flags decide which clicks
 * count.
 */
using System.Collections;

namespace Varnok;

/// <summary>Lets the player choose between clothes that a scene offers. Must exist before any scene plays, as scenes wait for it.</summary>
public class ClothSelectionCanvasController : Module
{
    const string TEMPLATE = "Town/ClothSelectionCanvas";
    const float PANEL_X = -30, BUTTONS_X = -315, BUTTONS_HIDDEN_Y = -140, DESC_SECONDS = 0.6f;
    const float FLOURISH_SECONDS = 0.4f, FLOURISH_REST_SECONDS = 2;

    /// <summary>The number of cells that fit into the panel at full size; more are drawn smaller.</summary>
    const float CELLS_IN_PANEL = 2.25f, CELL_SCALE = 1.42f;

    /// <summary>The distance from the middle of a cell to its arrow, in units of the cell.</summary>
    const float ARROW_Y = -126;

    [Template(TEMPLATE, "UIRoot/CutsceneCanvas", "ClothSelectionCanvas", RegisterDispatcher = true)] readonly RectTransform canvasTr = null!;
    [Template(TEMPLATE, ChildPath = "CostumePanel")] readonly RectTransform panelTr = null!;
    [Template(TEMPLATE, ChildPath = "CostumeFrame/Content")] readonly RectTransform contentTr = null!;
    [Template(TEMPLATE, ChildPath = "BottomButtons")] readonly RectTransform buttonsTr = null!;
    [Template(TEMPLATE, ChildPath = "Desc")] readonly CanvasGroup descGroup = null!;
    [Template(TEMPLATE, ChildPath = "BottomButtons/OkButton")] readonly Button okButton = null!;
    [Template(TEMPLATE, ChildPath = "BottomButtons/OkButton/TutorialArrowAnchor")] readonly RectTransform tutorialArrowAnchor = null!;
    [Template(TEMPLATE, ChildPath = "NewCloth/Image")] readonly RectTransform newClothTr = null!;
    [Template(TEMPLATE, ChildPath = "NewCloth/Image")] readonly CanvasGroup newClothGraphic = null!;
    [Template(TEMPLATE, ChildPath = "NewCloth/Image/Text")] readonly UILocalize newClothText = null!;

    [Managed] SlidingPanel panel = null!, buttons = null!;
    [Managed] Chore? descChore, farewellChore;
    [Managed] readonly List<SceneNode> tutorialObjects = [];
    [Managed] readonly List<CostumeItemView> itemViews = [];

    /// <summary>
    /// One message is reused for each change, so a handler that keeps it will see its Item change
    /// later.
    /// </summary>
    readonly SelectionChanged selectionChangedMsg = new();
    /// <summary>
    /// Null once Finish has run, which is how the end of PlayFarewell knows that nothing is left to
    /// do.
    /// </summary>
    Character? targetCharacter;
    CostumeItem selectedItem;
    /// <summary>
    /// Both turn false as soon as OK is clicked, although the canvas stays active until Finish.
    /// </summary>
    bool isVisible, isButtonVisible;

    /// <summary>Sent when the character tries on a costume; its type is Unknown while nothing is chosen.</summary>
    public class SelectionChanged : MessageBase
    {
        public CostumeItem Item;
    }

    /// <summary>Sent when the player has confirmed a choice, while a transition covers the screen.</summary>
    public class Selected : MessageBase
    {
        public CostumeItem Item;
    }

    /// <summary>
    /// Without a registered module this does nothing, and no Selected message follows.
    /// </summary>
    public static void Show(Character targetCharacter, List<CostumeItem> items) =>
        GameSystem.FindModule<ClothSelectionCanvasController>()?.Offer(targetCharacter, items);

    public override void OnRegistered()
    {
        canvasTr.SetActive(false);
        // With a safe area x of 40 and a panel 500 wide, the hidden x is 40 + 10 + 500 = 550,
        // against -30 when shown. It is passed as a function, so it isn't fixed at registration as
        // the positions of the buttons are.
        panel = new(panelTr, hidden: () => new(SafeAreaHelper.GetSafeArea().x + 10 + panelTr.Rect.width, 0), shown: () => new(PANEL_X, 0));
        buttons = new(buttonsTr, hidden: new Vector2(BUTTONS_X, BUTTONS_HIDDEN_Y), shown: new Vector2(BUTTONS_X, 0));
    }

    public void Show(bool immediately)
    {
        if (isVisible) return;
        isVisible = true;
        SoundModule.PlaySound("RunwayOpen");
        canvasTr.SetAsLastSibling();
        canvasTr.SetActive(true);
        buttons.Hide(immediately: true, arrived: () => okButton.SetActive(false));
        // The arrows wait until the panel has arrived, because they are placed at the world
        // positions of its cells.
        panel.Show(immediately, arrived: ShowTutorialArrows);
        FadeDesc(from: immediately ? 1 : 0, to: 1);
        new RunwayCanvasController.ShowCall
        {
            CharacterId = targetCharacter!.CharacterId, RunwayPosition = RunwayCanvasController.WARDROBE_MODE_CANVAS_X_POSITION
        }.Dispatch();
    }

    /// <summary>
    /// Leaves canvasTr active, since the flourish still has to be drawn in it; Finish turns it off.
    /// </summary>
    public void Hide(bool immediately)
    {
        if (!isVisible) return;
        isVisible = isButtonVisible = false;
        SoundModule.PlaySound("RunwayClose");
        panel.Hide(immediately);
        buttons.Hide(immediately, arrived: () => okButton.SetActive(false));
    }

    public void SetSelected(CostumeItem item)
    {
        // An Unknown item only clears the choice: the runway stays as it is and the OK button
        // isn't brought up.
        if (item.ItemType != CostumeItemType.Unknown)
        {
            // Only one of them is given. The last one tried on may be of another kind, and would stay on beside it.
            new RunwayCanvasController.ChangeCharacterCall { CharacterId = targetCharacter!.CharacterId }.Dispatch();
            new RunwayCanvasController.SetCall { Item = item }.Dispatch();
            if (!isButtonVisible) ShowButtons();
        }
        selectedItem = selectionChangedMsg.Item = item;
        selectionChangedMsg.Dispatch();
    }

    void Offer(Character character, List<CostumeItem> items)
    {
        targetCharacter = character;
        ReleaseItemViews();
        foreach (var item in items)
        {
            itemViews.Add(CostumeItemView.Spawn(contentTr, item));
            itemViews[^1].Receiver = this;
        }
        // Two cells keep the full scale of 1.42. Three give 2.25 / 3 = 0.75, so 1.42 * 0.75 =
        // 1.065. An empty list divides to infinity, which Min turns into 1.
        contentTr.LocalScale = new(CELL_SCALE * Math.Min(CELLS_IN_PANEL / items.Count, 1));
        // The item chosen last time outlives Finish, so it must be cleared before the panel opens
        // again.
        SetSelected(default);
        Show(immediately: false);
    }

    void ReleaseItemViews()
    {
        foreach (var view in itemViews) view.Cleanup();
        itemViews.Clear();
    }

    void ShowButtons()
    {
        isButtonVisible = true;
        // Starts from the current alpha, because a quick player can choose while the text is still
        // fading in; starting from 1 would make it jump.
        FadeDesc(from: descGroup.Alpha, to: 0);
        okButton.SetActive(true);
        buttons.Show();
    }

    void FadeDesc(float from, float to)
    {
        // Two running tweens would both write the alpha of the same group, so the old one is
        // stopped first.
        descChore.SafeCancel();
        descChore = Chore.Execute(TweenAnimation.PlayTween, TweenAnimation.Fade(descGroup, from, to, DESC_SECONDS, Easing.ExpoOut));
    }

    /// <summary>Shows the arrows for the current step of the tutorial, and removes all others.</summary>
    void ShowTutorialArrows()
    {
        TemplatePool.DespawnAll(tutorialObjects);
        tutorialObjects.Clear();
        switch (TownTutorial.GetCurrentKind())
        {
            case TownTutorial.Kind.SelectClothes:
                foreach (var view in itemViews)
                {
                    tutorialObjects.Add(HintArrow.Point(panelTr, HintArrow.UP));
                    // The arrow hangs on the panel, but its place is worked out in the cell's own
                    // units, so the gap shrinks with the cells when many are offered.
                    tutorialObjects[^1].Transform.Position = view.Tr.ToWorld(new(0, ARROW_Y, 0));
                }
                break;
            case TownTutorial.Kind.SelectClothesConfirm:
                tutorialObjects.Add(HintArrow.Point(tutorialArrowAnchor, HintArrow.RIGHT));
                break;
        }
    }

    void FinishTutorial(TownTutorial.Kind kind)
    {
        // Trying on a second costume comes here again, but by then another step is current and
        // nothing is reported twice.
        if (TownTutorial.GetCurrentKind() != kind) return;
        if (kind == TownTutorial.Kind.SelectClothesConfirm) HvAdsModule.TrackingEvent("05_TUTORIAL COMPLETE", isOnceADay: false);
        new TownTutorial.FinishCall { Kind = kind }.Dispatch();
        // Finishing a step can make the next one current, so the arrows move from the cells to the
        // OK button, or disappear.
        ShowTutorialArrows();
    }

    /// <summary>
    /// Takes about 2.8 seconds: 0.4 to shrink the title from triple size, 2 to rest, and 0.4 to
    /// shrink and fade it out.
    /// </summary>
    IEnumerator PlayFlourish()
    {
        newClothText.SetText(selectedItem.ItemType == CostumeItemType.Cosmetic ? "title_newHair" : "title_newCostume");
        // The previous flourish left the alpha at 0, so without this the title would stay
        // invisible from the second time on.
        newClothGraphic.Alpha = 1;
        newClothTr.SetActive(true);
        new RunwayCanvasController.FxPlayCall().Dispatch();
        SoundModule.PlaySound("QuestReward_Jingle");
        yield return TweenAnimation.Play(TweenAnimation.Scale(newClothTr, new(3, 3, 1), Vector3.One, FLOURISH_SECONDS, Easing.BackOut));
        yield return WaitFor.Seconds(FLOURISH_REST_SECONDS);
        yield return TweenAnimation.Play(
        [
            TweenAnimation.Scale(newClothTr, Vector3.One, new(0.5f, 0.5f, 1), FLOURISH_SECONDS, Easing.BackOut),
            TweenAnimation.Fade(newClothGraphic, from: 1, to: 0, FLOURISH_SECONDS, Easing.BackOut),
        ]);
        newClothTr.SetActive(false);
    }

    /// <summary>Celebrates the choice and lets the player take photos, then goes back to the scene.</summary>
    IEnumerator PlayFarewell()
    {
        // The scene waits for the choice, which the player has made, or already offers the next one.
        yield return AtEnd.GoOn(() =>
        {
            // After a normal end the target is null and nothing happens. If the farewell stops
            // early, the choice is still completed here. An open panel means that a new offer has
            // begun, which Finish would close.
            if (targetCharacter == null || isVisible) return;
            new BackKeyModule.ExitScreenshotModeCall().Dispatch();
            Finish();
        });
        yield return WaitFor.Reply(new RunwayCanvasController.MoveRequest { Interval = 0.2f, Easing = Easing.Equation.CubicOut });
        // The reply is awaited only after the flourish; to yield here would hold the flourish back
        // until it came.
        var posing = WaitFor.Reply(new RunwayCanvasController.ScreenshotModeReqeust { Type = ScreenshotModeType.Cutscene });
        yield return PlayFlourish();
        yield return posing;
        // Finish is handed over as a callback, so the costume changes and the runway disappears
        // while the screen is covered.
        yield return TransitionManager.PlayTransition(TransitionType.Focus, Finish, waitTransitionOff: false, TransitionManager.DEFAULT_WAIT_DURATION);
    }

    void Finish()
    {
        // The field is cleared before Selected is sent. A handler may call Show at once and set a
        // new target, which clearing it afterwards would wipe out.
        var character = targetCharacter!;
        targetCharacter = null;
        ReleaseItemViews();
        newClothTr.SetActive(false);
        canvasTr.SetActive(false);
        // The character is dressed before the message goes out, so a scene that continues on
        // Selected already finds the new costume on.
        character.SetCostume(selectedItem);
        new RunwayCanvasController.HideCall { Immediately = true }.Dispatch();
        // This comes last, because the scene may offer the next choice at once.
        new Selected { Item = selectedItem }.Dispatch();
    }

    [Handler]
    void Handler(CostumeItemView.Selected msg)
    {
        // Cells can still be clicked while the panel slides out, and that must not change the item
        // already confirmed.
        if (!isVisible) return;
        // This activates the OK button before the tutorial moves on, as the next arrow is attached
        // below that button.
        SetSelected(msg.View.Item);
        FinishTutorial(TownTutorial.Kind.SelectClothes);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg)
    {
        // Hide clears this flag, so a second click on OK can't start a second farewell.
        if (!isButtonVisible) return;
        Hide(immediately: false);
        FinishTutorial(TownTutorial.Kind.SelectClothesConfirm);
        farewellChore = Chore.Execute(PlayFarewell);
    }

    [Handler(Local = true)]
    void Handler_Clicked(InputAssistant.Clicked msg) => HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
}
