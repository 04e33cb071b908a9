/*
 * Presents an already chosen bonus as a box that shakes, bursts open and lets the item rise.
 * OnSetup fills in the item and puts the box in its closed state, InAnimation plays the opening by
 * the clock, and only its last step brings up the button that confirms the dialog. ShowOpen
 * switches between the closed and the open look, while ThrowLid and the loops move the parts frame
 * by frame.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows which bonus the player gets for watching an advert. The bonus itself is given when the stage begins.</summary>
public class RandomBonusDialog : Dialog
{
    // Seconds after the dialog has appeared.
    const float OPENING_TIME = 1.8f, REVEAL_TIME = 4.5f;
    const float RISING_SECONDS = 0.6f;

    static readonly Vector2 closedLid = new(0, 85), thrownLid = new(330, 50), risenItem = new(0, 268);

    public BonusType BonusType { get; private init; }

    public override string TemplateName => "UI/RandomBonusDialog";

    public static RandomBonusDialog Show(BonusType bonusType, DialogOptions options)
    {
        var dialog = new RandomBonusDialog { BonusType = bonusType, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var moves = BonusType.GetMoves();
        // A bonus without extra moves is shown as a booster instead, and the switch below picks
        // its picture.
        Part("Item").ShowOnlyChild(moves > 0 ? "BonusTurn" : "BonusBomb");
        Part("BonusTurn").FindChildByPath<Text>("Text")!.Value = $"{moves}";
        TextExForLocalize.SetLocalizedFormatText(Part("Caption").GetComponent<Text>()!, "label_extraMoves", moves);
        Part("BonusBomb").ShowOnlyChild(BonusType switch
        {
            BonusType.Butterfly => "Homing",
            BonusType.Rocket => "Line",
            BonusType.Bomb => "Round",
            BonusType.Cube => "Cube",
            _ => ""
        });
        Part("OpenFx").ShowOnlyChild(BonusType.IsHighValueBonus() ? "FX_randombox_L_explosion" : "FX_random_box_open_01");
        ShowOpen(false);
        ThrowLid(rate: 0);
        Part("OkButton").SetActive(false);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        SoundModule.PlaySound("TurnBonus", delay: 0.1f);
        yield return base.InAnimation();
        var (box, item) = (Part("RewardBox"), Part("Item"));
        var time = TimeTracker.Create(OPENING_TIME);
        while (!time.IsIntervalOver)
        {
            // The box shakes three times, harder each time.
            var rate = time.IntervalRate01;
            // The negative sine is above zero only in the second half of each third, so the box
            // rests before each shake. The peaks are at rates 1/4, 7/12 and 11/12, with 4.5, 6.5
            // and 8.5 degrees.
            var rattle = MathF.Max(0, -MathF.Sin(rate * 3 * MathF.Tau)) * (3 + 6 * rate);
            box.LocalEuler = new(0, 0, rattle * MathF.Sin(time.ElapsedTime * 45));
            yield return WaitFor.Update();
        }

        SoundModule.PlaySound("PopUpShow01");
        // This also straightens the box, as the loop can end in the middle of a swing.
        ShowOpen(true);
        // The loop ends only after it has drawn a frame with rate 1, so the lid and the item reach
        // their exact final places.
        for (time.Reset(RISING_SECONDS); ;)
        {
            var rate = time.IntervalRate01;
            ThrowLid(Easing.CubicOut(rate));
            item.AnchoredPosition = risenItem * Easing.BackOut(rate);
            item.LocalScale = new(float.Lerp(0.3f, 1, Easing.BackOut(rate)));
            if (rate >= 1) break;
            yield return WaitFor.Update();
        }
        // The rest is 4.5 - 1.8 - 0.6 = 2.1 seconds. Longer opening or rising times shorten it,
        // and their sum must stay below REVEAL_TIME.
        yield return WaitFor.Seconds(REVEAL_TIME - OPENING_TIME - RISING_SECONDS);
        Part("OkButton").SetActive(true);
    }

    /// <summary>Hides the dialog without an animation, because a transition covers it.</summary>
    protected override IEnumerator OutAnimation()
    {
        Tr.SetActive(false);
        yield break;
    }

    RectTransform Part(string name) => (RectTransform)Tr.FindChildByName(name)!;

    void ShowOpen(bool isOpen)
    {
        Part("RewardBox").LocalEuler = Vector3.Zero;
        Part("Item").SetActive(isOpen);
        Part("Light").SetActive(isOpen);
        Part("OpenFx").SetActive(isOpen);
    }

    void ThrowLid(float rate)
    {
        var lid = Part("Lid");
        // The sine adds an arc to the straight path. At rate 0.5 the lid is at (165, 67.5 + 160)
        // and turned by -14 degrees; at 0 and 1 the arc adds nothing.
        lid.AnchoredPosition = Vector2.Lerp(closedLid, thrownLid, rate) + new Vector2(0, 160 * MathF.Sin(rate * MathF.PI));
        lid.LocalEuler = new(0, 0, -28 * rate);
    }

    [Handler("./OkButton")]
    void Handler_OkButton_Pointer(InputAssistant.PointerClicked msg)
    {
        // A click counts only when the dialog has opened, and a second one doesn't confirm it
        // again.
        if (IsOpened && !IsConfirmed) ConfirmByButton(DialogConfirmType.Ok);
    }
}
