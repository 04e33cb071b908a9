/*
 * Animates the stage menu and shows the state of its settings. SetupMenu fits the frame to the
 * rows and fills two tween tables, which Unfold and Fold play later in the chore kept in
 * foldChore. OpenMenu and CheckAndClose start these chores; a request to close that comes during a
 * tween is kept in isReservedClose.
 */
using System.Collections;

namespace Varnok;

// The part of the menu with its look: it unfolds from its button and shows its rows one after the other.
public partial class StageMenuCanvasController
{
    const float STEP = 0.025f, SHORT = 0.05f, LONG = 0.1f;

    static readonly Vector3 folded = new(0.8f, 0.2f, 1), small = new(0.8f);

    readonly List<TweenAnimation.Data> openTween = [], closeTween = [];

    [SceneObject(MENU)] readonly RectTransform stageMenuTr = null!;
    [SceneObject(MENU + "/Frame")] readonly RectTransform frameTr = null!;
    [SceneObject(MENU + "/ExitButton")] readonly RectTransform exitButtonTr = null!;
    [Managed] Chore? foldChore;
    /// <summary>
    /// True from the start of Unfold to the end of Fold, so OpenMenu starts nothing while the menu
    /// is still folding.
    /// </summary>
    bool isMenuOpened;

    /// <summary>Whether the menu must close as soon as it has opened.</summary>
    bool isReservedClose;

    bool IsTweening => foldChore is { IsExecuting: true };

    void SetupMenu()
    {
        var hasHaptics = HapticModule.HapticSupportStatus;
        stageMenuTr.SetActive(false);
        frameTr.SizeDelta = frameTr.SizeDelta with { Y = hasHaptics ? 408 : 340 };
        exitButtonTr.AnchoredPosition = new(0, hasHaptics ? -310 : -230);
        SetupTweenTable(hasHaptics ? ["BGM", "FX", "Haptic", "Exit"] : ["BGM", "FX", "Exit"]);
        UpdateButtons();
    }

    /// <param name="rows">The rows from the top, each with the beginning of its buttons' names.</param>
    void SetupTweenTable(string[] rows)
    {
        Add(openTween, frameTr, alpha: (0.4f, 1), delay: 0);
        Add(openTween, frameTr, (folded, Vector3.One), LONG, Easing.Linear, delay: 0);
        // With four rows the frame begins to shrink at 0.025 seconds and to fade at 0.1, when the
        // top row, which starts at 0.075, is half gone.
        Add(closeTween, frameTr, alpha: (1, 0.4f), delay: rows.Length * STEP);
        Add(closeTween, frameTr, (Vector3.One, folded), LONG, Easing.Linear, delay: STEP);
        foreach (var button in stageMenuTr.FindChilds<Button>().Select(button => button.Transform))
        {
            // BGMOnButton and BGMOffButton both match BGM and so share row 0. A button that
            // matches no row gets no tween, such as HapticOnButton on a device without haptics.
            var row = Array.FindIndex(rows, name => button.Name.StartsWith(name, StringComparison.Ordinal));
            if (row < 0) continue;
            // The rows close from the bottom: of four, Exit is row 3 with delay 0, and BGM is row
            // 0 with delay 0.075.
            var closeDelay = (rows.Length - 1 - row) * STEP;
            Add(openTween, button, alpha: (0, 1), delay: SHORT + row * STEP);
            Add(openTween, button, (small, Vector3.One), SHORT, Easing.BackOut, delay: SHORT);
            Add(closeTween, button, alpha: (1, 0), closeDelay);
            Add(closeTween, button, (Vector3.One, small), SHORT, Easing.Linear, closeDelay);
            // The fade-in starts after a delay, and until then the button would show at full
            // strength. closeTween ends at 0 too, so a later opening begins the same way.
            button.GetComponent<CanvasGroup>()!.Alpha = 0;
        }
    }

    static void Add(List<TweenAnimation.Data> table, Transform part, (float From, float To) alpha, float delay)
    {
        table.Add(TweenAnimation.Fade(part.GetComponent<CanvasGroup>()!, alpha.From, alpha.To, SHORT, Easing.Linear));
        table[^1].Delay = delay;
    }

    static void Add(List<TweenAnimation.Data> table, Transform part, (Vector3 From, Vector3 To) scale, float seconds,
        Func<float, float> easing, float delay)
    {
        table.Add(TweenAnimation.Scale(part, scale.From, scale.To, seconds, easing));
        table[^1].Delay = delay;
    }

    void UpdateButtons()
    {
        ShowSwitch("BGM", isOn: !SoundModule.IsBGMMute);
        ShowSwitch("FX", isOn: !SoundModule.IsSoundMute);
        ShowSwitch("Haptic", isOn: HapticModule.HapticSupportStatus ? !HapticModule.HapticMuteStatus : null);
    }

    /// <param name="isOn">Whether the setting is on; null hides both of its buttons.</param>
    void ShowSwitch(string name, bool? isOn)
    {
        stageMenuTr.SetChildActiveByName(name + "OnButton", isOn == true);
        stageMenuTr.SetChildActiveByName(name + "OffButton", isOn == false);
    }

    /// <summary>Opens the menu, and puts a tool away, which the click on the board that closes the menu would use.</summary>
    void OpenMenu()
    {
        new ItemModule.Cancel().Dispatch();
        if (!isMenuOpened) foldChore = Chore.Execute(Unfold);
    }

    void CheckAndClose()
    {
        // While the menu unfolds, this makes Unfold go on into Fold. While it folds, Fold clears
        // the flag at its end.
        if (IsTweening) isReservedClose = true;
        else if (isMenuOpened) foldChore = Chore.Execute(Fold);
    }

    IEnumerator Unfold()
    {
        isMenuOpened = true;
        stageMenuTr.SetActive(true);
        yield return TweenAnimation.Play(openTween);
        // Runs inside the same chore, so IsTweening stays true until the menu is closed.
        if (isReservedClose) yield return Fold();
    }

    IEnumerator Fold()
    {
        yield return TweenAnimation.Play(closeTween);
        // Cleared together, because a request made during the folding would otherwise shut the
        // next opening at once.
        isMenuOpened = isReservedClose = false;
        stageMenuTr.SetActive(false);
    }
}
