using System.Collections;

namespace Varnok;

// The part of the dialog with its lessons: about new and locked boosters, and how to choose the partner.
public partial class StagePrepareDialog
{
    const int NONE = -1;
    const float TEXT_BOX_WIDTH = 700, TEXT_BOX_HEIGHT = 200;
    const float SPOTLIGHT_SECONDS = 0.3f, SPOTLIGHT_DARKNESS = 0.85f, SPOTLIGHT_RADIUS = 0.16f;

    /// <summary>Places the partner in front of the dark area around the spotlight.</summary>
    const int GUIDE_SORTING_ORDER = 1081;

    static readonly Vector2 besidePartners = new(100, 40);

    /// <summary>Where the first lesson lies: the boosters are still locked then.</summary>
    static readonly Vector2 overBoosters = new(0, -130), sizeOverBoosters = new(460, 172);

    /// <summary>The lesson of each booster. The keys contain old stage numbers, but must stay, as they are in saved games.</summary>
    static readonly BoosterLesson[] boosterLessons =
    [
        new(9, "BoosterTutorial14", "tutorial_booster1_renew0523"),
        new(11, "BoosterTutorial20", "tutorial_booster2_renew0523"),
        new(13, "BoosterTutorial23", "tutorial_booster3_renew0523"),
    ];

    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;
    [Managed] Chore? tutorialChore;

    TutorialTextBox? tutorialTextBox;

    /// <summary>The booster that this stage introduces; <see cref="NONE"/> for none.</summary>
    int boosterTutorialIndex = NONE;
    bool characterSelectorTutorial, isSpotlightOn;

    // Whether the explanation of a locked booster is appearing, and whether it then waits for a click.
    bool isTutorialTweening, isWaitForClick;

    /// <param name="StageNumber">The main stage that introduces and unlocks the booster.</param>
    /// <param name="Key">The key under which the game saves that the lesson was shown.</param>
    record BoosterLesson(int StageNumber, string Key, string Text);

    bool HasBoosterTutorial => boosterTutorialIndex != NONE;
    bool BlockedByTutorial => isTutorialTweening || isWaitForClick;
    Vector2 SpotlightCentre => cameraUI.WorldToViewport(frames[boosterTutorialIndex].FocusAnchor).AsVector2() * 2 - Vector2.One;
    PartnerCharacter Guide => characterSelector?.CurrentCharacter ?? PartnerCharacter.Ziriz;

    void PrepareTutorial()
    {
        if (!IsMain) return;
        characterSelectorTutorial = TownTutorial.GetCurrentKind() == TownTutorial.Kind.CharacterSelect;
        if (!characterSelectorTutorial) boosterTutorialIndex = Array.FindIndex(boosterLessons, lesson => lesson.StageNumber == PlayInfo.StageNumber);
    }

    void PlayTutorial()
    {
        if (characterSelectorTutorial) tutorialChore = Chore.Execute(CharacterSelectorTutorialChore);
        else if (HasBoosterTutorial && TutorialOptions.IsTutorialOn) tutorialChore = Chore.Execute(BoosterTutorialChore, boosterLessons[boosterTutorialIndex]);
    }

    IEnumerator BoosterTutorialChore(BoosterLesson lesson)
    {
        if (Tutorial.IsCleared(lesson.Key)) yield break;
        yield return WaitFor.Message<Opened>(this);
        if (IsClose) yield break;
        MoveSpotlight(TransitionDirection.Out);
        var box = Say(TutorialTextBox.SetGuide(Guide, lesson.Text), "UIRoot/TransitionCanvas", new(0, 110), waitsForClick: false);
        box.SetCharacterSortingOrder(GUIDE_SORTING_ORDER);
        box.PlayTween();
        Tutorial.AddCleared(lesson.Key);
    }

    IEnumerator CharacterSelectorTutorialChore()
    {
        yield return WaitFor.Message<Opened>(this);
        if (IsClose) yield break;
        var text = TutorialTextBox.SetGuide(PartnerCharacter.Ziriz, "tutorial_characterSelect");
        var box = Say(text, "UIRoot/DialogCanvas", overBoosters, waitsForClick: false);
        // Both partners stand beside the dialog, and the goals above the boosters stay in sight.
        box.SetRectWithoutCharacter(sizeOverBoosters.X, sizeOverBoosters.Y);
        box.PlayTween();
        characterSelector?.AddTutorialArrow();
    }

    /// <summary>Explains that the booster isn't unlocked yet, or that this stage only allows another one.</summary>
    IEnumerator ExplainLock(int index)
    {
        // The ids of these texts begin with the eraser, so the first booster has the number 2.
        var textId = HasBoosterTutorial ? $"tutorial_boosterDisable{index + 1}" : $"tutorial_booster{index + 2}Locked";
        var box = Say(TutorialTextBox.SetGuide(Guide, textId), "UIRoot/DialogCanvas", besidePartners, waitsForClick: true);
        isTutorialTweening = true;
        yield return AtEnd.GiveBack(() => (isTutorialTweening, isWaitForClick) = (false, true));
        yield return box.PlayTweenYield();
    }

    /// <param name="place">The position from the middle of the window.</param>
    TutorialTextBox Say(string text, string canvasPath, Vector2 place, bool waitsForClick)
    {
        RemoveTextBox();
        var box = tutorialTextBox = TemplatePool.Spawn(TutorialTextBox.TEMPLATE, canvasPath, "TutorialTextBox")!.GetComponent<TutorialTextBox>()!;
        box.SetText(text, fontSizeRate: 1);
        box.SetRect(TEXT_BOX_WIDTH, TEXT_BOX_HEIGHT);
        box.SetTouchEnable(waitsForClick);
        box.SetCursorBlink(waitsForClick);
        ((RectTransform)box.Transform).AnchoredPosition = place;
        box.SetActive(true);
        return box;
    }

    void RemoveTextBox()
    {
        if (tutorialTextBox) TemplatePool.Despawn(tutorialTextBox);
        tutorialTextBox = null;
        isWaitForClick = false;
    }

    void MoveSpotlight(TransitionDirection direction)
    {
        isSpotlightOn = direction == TransitionDirection.Out;
        TransitionModule.TutorialFocus(direction, SPOTLIGHT_SECONDS, SpotlightCentre, SPOTLIGHT_DARKNESS, SPOTLIGHT_RADIUS, Vector2.One);
    }

    /// <summary>Ends the current lesson; does nothing when there is none or when an explanation waits for a click.</summary>
    void TutorialEnd()
    {
        if (!tutorialTextBox || BlockedByTutorial) return;
        RemoveTextBox();
        FinishCharacterSelectTutorial();
        if (isSpotlightOn) MoveSpotlight(TransitionDirection.In);
    }

    void FinishCharacterSelectTutorial()
    {
        if (!characterSelectorTutorial) return;
        characterSelectorTutorial = false;
        RemoveTextBox();
        tutorialChore.SafeCancel();
        characterSelector?.RemoveTutorialArrow();
        new TownTutorial.FinishCall { Kind = TownTutorial.Kind.CharacterSelect }.Dispatch();
    }

    [Handler("DialogCanvas/Touch")]
    void Handler_Touch(InputAssistant.PointerDown msg)
    {
        if (isWaitForClick) RemoveTextBox();
    }

    [Handler("TransitionCanvas/Foreground")]
    void Handler_Transition(InputAssistant.PointerDown msg)
    {
        if (isSpotlightOn) TutorialEnd();
    }

    [Handler]
    void Handler(UIRoot.Changed msg)
    {
        if (isSpotlightOn) TransitionModule.MoveFocus(SpotlightCentre, SPOTLIGHT_RADIUS);
    }

    [Handler] void Handler(CharacterSelector.Swapped msg) => FinishCharacterSelectTutorial();
}
