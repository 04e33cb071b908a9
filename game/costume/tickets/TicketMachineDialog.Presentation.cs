/*
 * Plays the machine's run after tickets were received, from the buttons sliding out to the tickets
 * flying to the counter. ProcessReceiveTicket stops the counter from following the real number,
 * takes the tickets and starts Present; that awaits RunMachine, then a tap on the foreground, then
 * the flights, while haptics, effects and fades run in sideShows. ReleasePresentation ends those
 * and lets the counter follow again, and ResetPresentation restores the look. Both run when
 * Present ends, and StopPresentation also releases for a dialog that closes or can't present.
 */
using System.Collections;

namespace Varnok;

// The part of the dialog that shows the machine at work. The player has the tickets already, so it can end at any time.
public partial class TicketMachineDialog
{
    const string MACHINE = "Frame_TicketMachine";
    const int REWARD_TICKET_COUNT = 3, HAPTIC_SHAKE_COUNT = 8;
    const float UI_ANIMATION_DURATION = 0.5f, REWARD_TICKET_FLY_ANIMATION_DELAY = 0.2f;

    /// <summary>Seconds from the start of the machine's animation; RESULT_LEAD is how long before its end the light appears.</summary>
    const float SHAKE_TIME = 0.85f, CHEER_TIME = 2, RESULT_LEAD = 0.35f;
    /// <summary>
    /// With SHAKE_TIME, the shake pulses come from 0.85 to 1.55 seconds, 0.1 apart, and those for
    /// the tickets at about 2.45, 2.85 and 3.25.
    /// </summary>
    const float HAPTIC_SHAKE_WAIT_TERM = 0.1f, HAPTIC_SECOND_WAIT_DURATION = 0.8f, HAPTIC_TICKET_WAIT_TERM = 0.4f;

    static readonly (string Path, Vector2 Shown, Vector2 Hidden)[] controls =
    [
        ("OkButton", new(0, 96), new(0, -154)),
        ("Timer", new(0, 150), new(0, -100)),
        ("ScreenArea/Back", new(25, 20), new(25, -230)),
        (AD_BUTTON, new(80, 400), new(-210, 400)),
    ];

    [Managed] Chore? presentation;

    /// <summary>Routines that run beside the presentation.</summary>
    [Managed] readonly List<Chore> sideShows = [];
    [Managed] FXPlayer? startEffect, resultEffect;

    EventTicketStatus? frozenCounter;
    /// <summary>
    /// True from the end of the machine's run until the tap; MayLeave refuses to close the dialog
    /// meanwhile.
    /// </summary>
    bool onWaitingContinue;

    /// <summary>Sent when the player clicks after the tickets have come out, which lets them fly to the counter.</summary>
    public class ForegroundClicked : MessageBase;

    bool IsPresenting => presentation is { IsExecuting: true };
    Animator Animator => Find(MACHINE).GetComponent<Animator>()!;

    RectTransform Ticket(int index) => Find($"Ticket_out/Ticket_out{index + 1}");

    void ProcessReceiveTicket(bool adReward)
    {
        frozenCounter = EntitySystem.Get<EventTicketStatus>();
        // The display is held at its old value before the tickets are added, or it would show the
        // new number before they fly.
        frozenCounter?.SetTrackMode(isTrackMode: false, frozenCounter.Value);
        var isGranted = module.TryReceiveTicket(adReward);
        if (!isGranted) LogSystem.Warning("The ticket machine has no tickets to give");
        // A dialog that can't be used now, for instance one that is closing when an advert ends,
        // still gives the tickets but skips the show; StopPresentation then frees the counter.
        if (isGranted && IsInteractable) presentation = Chore.Execute(Present);
        else StopPresentation();
    }

    IEnumerator Present()
    {
        // Meanwhile, the foreground covers the way out.
        yield return AtEnd.GoOn(() =>
        {
            // Goes first, since the side routines it cancels could still move what
            // ResetPresentation puts in place.
            ReleasePresentation();
            ResetPresentation();
        });
        Find("Foreground").SetActive(true);
        Meanwhile(TweenAnimation.Over(UI_ANIMATION_DURATION, rate => PlaceMenu(1 - rate)));
        PlayBubble(HideBubble());
        yield return RunMachine();

        Meanwhile(TweenAnimation.Over(UI_ANIMATION_DURATION, SetTapTextAlpha));
        onWaitingContinue = true;
        yield return WaitFor.Message<ForegroundClicked>();
        // The tap can come while the text is still fading in, and that fade would work against the
        // fade-out below.
        sideShows.CancelAndClearAll();
        Smart.Cleanup(ref resultEffect);
        var shine = Find("Shine");
        var shineScale = shine.LocalScale;
        Meanwhile(TweenAnimation.Over(UI_ANIMATION_DURATION, Easing.BackOut, rate =>
        {
            // BackOut passes 1 before it settles, which would make the alpha negative: 1 - 1.05
            // becomes 0.
            SetTapTextAlpha(Math.Max(1 - rate, 0));
            shine.LocalScale = Vector3.Lerp(shineScale, Vector3.One, rate);
        }));
        // Turn 0 moves Ticket(2) after 0.2 seconds and turn 2 moves Ticket(0) after 0.6. Each
        // landing adds 1 to the held counter.
        yield return TownUtility.ItemFlyChore([.. Enumerable.Range(0, REWARD_TICKET_COUNT).Select(Flight)]);

        RewindMachine();
        Pose(CharacterAnimation.AnimType.Standing);
        yield return TweenAnimation.Over(UI_ANIMATION_DURATION, Easing.BackOut, PlaceMenu);
        yield return ShowBubble(delay: 0);
    }

    IEnumerator RunMachine()
    {
        var length = TownUtility.GetAnimationClipLength(Animator, MACHINE);
        SoundModule.PlaySound("TicketMachine");
        Animator.Enabled = true;
        Animator.Play(MACHINE);
        Meanwhile(PlayHaptic());
        After(SHAKE_TIME, () => startEffect = PlayEffect("FX/Template/FX_ticketmachine_start", Find(MACHINE)));
        After(CHEER_TIME, () => Pose(CharacterAnimation.AnimType.Success));
        // A clip of 4 seconds shows the light at 3.65. The field keeps the effect, so that
        // ReleasePresentation can end it early.
        After(length - RESULT_LEAD, () => resultEffect = PlayEffect("FX/Template/FX_ticketmachine_result", Find("Ticket_out/Center")));
        yield return WaitFor.GameSeconds(length);
    }

    static IEnumerator PlayHaptic()
    {
        yield return WaitFor.GameSeconds(SHAKE_TIME);
        for (var shake = 1; shake <= HAPTIC_SHAKE_COUNT; shake++)
        {
            HapticModule.TriggerHaptic(shake < HAPTIC_SHAKE_COUNT ? HapticType.UI : HapticType.MediumImpact, delay: 0);
            yield return WaitFor.GameSeconds(HAPTIC_SHAKE_WAIT_TERM);
        }
        yield return WaitFor.GameSeconds(HAPTIC_SECOND_WAIT_DURATION);
        for (var ticket = 0; ticket < REWARD_TICKET_COUNT; ticket++)
        {
            HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
            yield return WaitFor.GameSeconds(HAPTIC_TICKET_WAIT_TERM);
        }
    }

    FXPlayer PlayEffect([Names(NameKind.Template)] string template, Transform place)
    {
        var effect = FXPlayer.Spawn(template, Vector3.Zero, CANVAS);
        if (effect.Fx) effect.Fx!.Position = place.Position;
        effect.SetSortingOrder(canvas.SortingOrder + 1);
        effect.Run();
        return effect;
    }

    /// <summary>Returns the flight of a ticket; the one that came out last flies first.</summary>
    TownUtility.ItemFlyData Flight(int turn) => new()
    {
        Type = TownUtility.ItemFlyType.EventTicket,
        Tr = Ticket(REWARD_TICKET_COUNT - 1 - turn),
        CanvasTr = statusCanvas.Transform,
        SkipRestoreTrVisibleStatus = true,
        ScaleFactors = [0.7f, 0.45f, 0],
        Delay = (turn + 1) * REWARD_TICKET_FLY_ANIMATION_DELAY,
        FuncOnEnd = () => frozenCounter?.SetTrackMode(isTrackMode: false, frozenCounter.Value + 1),
    };

    void Pose(CharacterAnimation.AnimType animation) => new UICharacterEffect.Animation { RightCharacter = animation }.DispatchTo(uiCharacterEffect);

    void SetTapTextAlpha(float alpha)
    {
        var text = Find("Text_Tap");
        text.SetActive(alpha > 0);
        text.GetComponent<CanvasGroup>()!.Alpha = alpha;
    }

    /// <summary>
    /// A share of 0 is hidden and 1 is shown; at 0.5, the y of the OkButton is -29.
    /// </summary>
    void PlaceMenu(float shownShare)
    {
        foreach (var (path, shown, hidden) in controls) Find(path).AnchoredPosition = Vector2.Lerp(hidden, shown, shownShare);
    }

    /// <summary>
    /// Keeps the routine in the list, through which a tap or the end of the presentation cancels
    /// it.
    /// </summary>
    void Meanwhile(IEnumerator routine) => sideShows.Add(Chore.Execute(routine));

    void After(float seconds, Action action)
    {
        Meanwhile(Wait());

        IEnumerator Wait()
        {
            yield return WaitFor.GameSeconds(seconds);
            action();
        }
    }

    void RewindMachine()
    {
        Animator.Enabled = false;
        Animator.Reset();
        for (var index = 0; index < REWARD_TICKET_COUNT; index++) Ticket(index).SetActive(true);
    }

    /// <summary>Returns everything to its normal state, as the reused dialog may have been closed during a presentation.</summary>
    void ResetPresentation()
    {
        RewindMachine();
        PlaceMenu(shownShare: 1);
        SetTapTextAlpha(0);
        Find("Foreground").SetActive(false);
    }

    void StopPresentation()
    {
        presentation.SafeCancel();
        // Needed even without a presentation, as ProcessReceiveTicket may have held the counter
        // and started none. A second release finds the fields cleared and changes nothing.
        ReleasePresentation();
    }

    void ReleasePresentation()
    {
        sideShows.CancelAndClearAll();
        Smart.Cleanup(ref startEffect);
        Smart.Cleanup(ref resultEffect);
        // The counter may have been cleaned up since it was held.
        if (frozenCounter is { IsInitialized: true }) frozenCounter.SetTrackMode(isTrackMode: true);
        frozenCounter = null;
        onWaitingContinue = false;
    }

    [Handler("./Foreground")]
    void Handler_Foreground(InputAssistant.PointerClicked msg)
    {
        if (!IsInteractable || !onWaitingContinue) return;
        // Cleared before the message goes out, so a second tap is ignored.
        onWaitingContinue = false;
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        new ForegroundClicked().Dispatch();
    }
}
