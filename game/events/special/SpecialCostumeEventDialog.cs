/*
 * Displays progress towards the special costume from values handed to Show. Setup finds the
 * gauge's parts, draws the old count and starts the countdown. Once the opening animation is over,
 * Fill raises the gauge to the new count, and while it runs the player can't close the dialog.
 * DrawGauge does all the drawing, for the first picture as for each step of the rise.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows the special costume on a podium, and a tape measure that rises with the stages won since the last time.</summary>
public class SpecialCostumeEventDialog : Dialog
{
    const float MARKER_BOTTOM = -241, MARKER_TOP = 220, FILL_AT_TOP = 0.98f, WEARER_SCALE = 28.5f;

    /// <summary>The share of the gauge from which the number is below the marker, as there is no room above.</summary>
    const float COUNT_BELOW = 0.7f;

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    [Injection] readonly SpecialCostumeEventModule specialCostumeEventModule = null!;
    [Managed] Chore? animChore, timerChore, gaugeChore;

    int lastCount, clearCount, maxCount;
    Image fill = null!;
    RectTransform marker = null!;
    Text percentageText = null!, clearCountTextUp = null!, clearCountTextDown = null!;
    UICharacterInfo? charInfo;
    CompositeRigCharacter? character;
    CharacterAnimation? charAnim;

    public override string TemplateName => "UI/SpecialCostumeEventDialog";

    bool IsFilling => gaugeChore is { IsExecuting: true };

    /// <summary>
    /// The counts are a snapshot, so the caller may store clearCount as the last one shown while
    /// the dialog is still open. Without charInfo the podium stays empty.
    /// </summary>
    public static SpecialCostumeEventDialog Show(int lastCount, int clearCount, int maxCount, UICharacterInfo? charInfo, DialogOptions options)
    {
        var dialog = new SpecialCostumeEventDialog { lastCount = lastCount, clearCount = clearCount, maxCount = maxCount, charInfo = charInfo, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        fill = Tr.FindChildByName<Image>("Fill")!;
        marker = Tr.FindChildByName<RectTransform>("Marker")!;
        percentageText = Tr.FindChildByName<Text>("Percentage")!;
        clearCountTextUp = Tr.FindChildByName<Text>("ClearCountUp")!;
        clearCountTextDown = Tr.FindChildByName<Text>("ClearCountDown")!;
        DrawGauge(lastCount);
        timerChore = Chore.Execute(CountDown);
        return true;
    }

    protected override void OnCleanup()
    {
        // The pose chore uses charAnim, and charAnim uses the character, so they are taken down in
        // that order.
        animChore.SafeCancel();
        charAnim?.Cleanup();
        if (character != null) UICharacterManager.Cleanup(character);
        charAnim = null;
        character = null;
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        Tr.SetActive(true);
        if (character == null && charInfo != null) AddCharacter(charInfo);
        yield return base.InAnimation();
        // Without new wins Fill never starts, so the dialog then stays open even at the maximum
        // until the player closes it.
        if (clearCount != lastCount) gaugeChore ??= Chore.Execute(Fill);
    }

    protected override void OnBackgroundTouched()
    {
        if (!IsFilling) base.OnBackgroundTouched();
    }

    void AddCharacter(UICharacterInfo info)
    {
        character = UICharacterManager.Create(info.CharacterId, new(WEARER_SCALE), Vector3.Zero, info.Direction == UICharacterDirection.Left,
            dialogCanvas.SortingOrder + 1, Tr.FindChildByName("CharacterCenter")!, worldPositionStays: false);
        foreach (var costume in info.Costumes) character.SetCostume(costume);
        character.Apply();
        charAnim = new CharacterAnimation();
        charAnim.Initialize(character);
        animChore = Chore.Execute(CostumeViewDialog.Pose, charAnim);
    }

    IEnumerator CountDown()
    {
        // Asking for the time can itself end the event: once the end date has passed, the module
        // resets and returns empty text, which stops this loop.
        while (specialCostumeEventModule.GetCurrentEventRemainTime() is { Length: > 0 } remain)
        {
            SetText("Frame/Timer/Time", remain);
            yield return WaitFor.GameSeconds(1);
        }
        SetText("Frame/Timer/Time", "00:00");
    }

    IEnumerator Fill()
    {
        yield return EventNotices.FillGauge(way => DrawGauge(float.Lerp(lastCount, clearCount, way)));
        // Only a rise that reaches the maximum closes the dialog; after any other the player
        // closes it.
        if (clearCount != maxCount) yield break;

        // The dialog closes by itself to make room for the reward.
        yield return WaitFor.GameSeconds(0.5f);
        Cancel(DialogCancelType.Cancel);
    }

    /// <summary>
    /// Takes a fraction, as the count glides between two whole numbers during Fill. For 15 of 30
    /// the share is 0.5, the fill 0.49 and the marker's height -10.5, with "50%" and "15/30" above
    /// the marker.
    /// </summary>
    void DrawGauge(float count)
    {
        var share = Math.Clamp(count / maxCount, 0, 1);
        fill.FillAmount = share * FILL_AT_TOP;
        marker.AnchoredPosition = new(0, float.Lerp(MARKER_BOTTOM, MARKER_TOP, share));
        // Rounds up, so that the first win of 30 shows 4% and not 3%, while the count beside it is
        // rounded to the nearest whole number.
        percentageText.Value = $"{Math.Clamp(MathF.Ceiling(count * 100 / maxCount), 0, 100)}%";
        clearCountTextUp.Value = clearCountTextDown.Value = $"{MathF.Round(count)}/{maxCount}";
        clearCountTextUp.SetActive(share < COUNT_BELOW);
        clearCountTextDown.SetActive(share >= COUNT_BELOW);
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // The click still sounds during the rise, but is otherwise ignored.
        if (!IsFilling) Cancel(DialogCancelType.Close);
    }
}
