/*
 * Shows a row with an icon and a timer for each running event, and asks the event's module to open
 * its dialog on a click. OnSetup pairs each icon with the state of its module, and InAnimation
 * picks the running ones into visibleIcons, which the slide and the timers then share.
 * UpdateTimers runs while the row is shown and starts Refresh when an event has ended. Refresh
 * hides the row and opens it again, so that InAnimation picks anew.
 */
using System.Collections;

namespace Varnok;

/// <summary>The icons of running events above the dialog before a stage, which opens and closes them. A click opens the event.</summary>
public class StageEventIcon : Dialog
{
    const float HIDE_Y = 80, SHOW_Y = -46, DELAY = 0.07f, DURATION = 0.2f, SPACING = 114;

    [Injection] readonly MagicBoxEventModule magicBoxEventModule = null!;
    [Injection] readonly ButterflyCollectingEventModule butterflyCollectingEventModule = null!;
    [Injection] readonly CostumeDesignEventModule costumeDesignEventModule = null!;
    [Injection] readonly SpecialCostumeEventModule specialCostumeEventModule = null!;
    [Managed] Chore updateChore = null!;
    [Managed] Chore refreshChore = null!;

    Icon[] icons = [];

    /// <summary>The icons whose events were running when the row appeared.</summary>
    Icon[] visibleIcons = [];

    /// <summary>
    /// The state is held as functions, not values, so that each call asks the module for its
    /// present state.
    /// </summary>
    sealed record Icon(RectTransform Tr, Func<bool> IsRunning, Func<TimeSpan> RemainTime);

    public override string TemplateName => "UI/StageEventIcon";

    public static StageEventIcon Show()
    {
        var dialog = new StageEventIcon { Options = DialogOptions.NoBackground | DialogOptions.Unfocusable };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        icons =
        [
            new(Part("MagicBox"), () => magicBoxEventModule.IsEventInProgress, () => magicBoxEventModule.RemainTime),
            new(Part("ButterflyCollection"), butterflyCollectingEventModule.IsEventInProgress, () => butterflyCollectingEventModule.RemainTime),
            new(Part("MakingCostumeDesign"), () => costumeDesignEventModule.IsEventInProgress, () => costumeDesignEventModule.RemainTime),
            new(Part("SpecialCostumeEvent"), specialCostumeEventModule.IsEventOn, specialCostumeEventModule.GetRemainTime),
        ];
        Tr.SetChildActiveByPath("MagicBox/Check", magicBoxEventModule.BonusLevel >= 1);
        Tr.FindChildByPath<Text>("MagicBox/Check/Text")!.Value = $"{magicBoxEventModule.BonusLevelClamped}";
        updateChore = Chore.Create(UpdateTimers);
        refreshChore = Chore.Create(Refresh);
        return true;

        RectTransform Part(string name) => Tr.FindChildByPath<RectTransform>(name)!;
    }

    protected override IEnumerator InAnimation()
    {
        // The choice stays fixed until the row opens again, so an icon keeps its place when its
        // event ends, and the others don't jump.
        visibleIcons = Array.FindAll(icons, icon => icon.IsRunning());
        foreach (var icon in icons) icon.Tr.SetActive(visibleIcons.Contains(icon));
        // Without a running event, neither the slide nor the timers start. OutAnimation leaves
        // early for the same reason.
        if (visibleIcons.Length == 0) yield break;
        updateChore.Execute();
        Tr.SetActive(true);
        yield return Slide(HIDE_Y, SHOW_Y, Easing.CircOut);
    }

    protected override IEnumerator OutAnimation()
    {
        if (visibleIcons.Length == 0) yield break;
        yield return Slide(SHOW_Y, HIDE_Y, Easing.CircIn);
        Tr.SetActive(false);
        updateChore.Cancel();
    }

    protected override void Handler(DialogModule.Focused msg) { }

    /// <summary>Moves the icons in or out, one after the other.</summary>
    IEnumerator Slide(float from, float to, Func<float, float> easing)
    {
        var count = visibleIcons.Length;
        // The last icon starts (count - 1) * DELAY after the first. Three icons take 2 * 0.07 +
        // 0.2 = 0.34 seconds.
        for (var time = TimeTracker.Create((count - 1) * DELAY + DURATION); ;)
        {
            for (var i = 0; i < count; i++)
            {
                // Each icon waits for its turn at rate 0. When the time is over, the rate is set
                // to 1, so that the last frame puts the icons exactly at their goal.
                var rate = time.IsIntervalOver ? 1 : Math.Clamp((time.ElapsedTime - i * DELAY) / DURATION, 0, 1);
                // The row is centred on x = 0: three icons lie at -114, 0 and 114, two at -57 and
                // 57. The divisor must be a float, or an even count would be off centre.
                visibleIcons[i].Tr.AnchoredPosition = new((i - (count - 1) / 2f) * SPACING, float.Lerp(from, to, easing(rate)));
            }
            if (time.IsIntervalOver) yield break;
            yield return WaitFor.Update();
        }
    }

    IEnumerator UpdateTimers()
    {
        // The loop has no end of its own; OutAnimation cancels the chore after the icons have
        // left.
        while (true)
        {
            foreach (var icon in visibleIcons)
            {
                var timer = icon.Tr.FindChildByPath<Text>("Timer/Text")!;
                TextExForLocalize.SetLocalizedTimeSpanShort(timer, icon.IsRunning() ? icon.RemainTime() : TimeSpan.Zero);
                // Several events can end in the same round, and the check keeps a running refresh
                // from being started again. It has its own chore because hiding the row cancels
                // this one, which would stop the refresh before it reopens the row.
                if (!icon.IsRunning() && !refreshChore.IsExecuting) refreshChore.Execute();
            }
            yield return WaitFor.Seconds(1);
        }
    }

    /// <summary>Hides the row and shows it again without events that have ended.</summary>
    IEnumerator Refresh()
    {
        if (!IsVisible) yield break;
        Hide();
        yield return this.WaitForOutAnimationComplete();
        yield return WaitFor.Update();
        // The dialog may have been closed while the icons slid out, and must not come back then.
        if (!IsClose) Open();
    }

    /// <summary>
    /// Sends a request and waits for its reply, so the click handler's chore lasts until then. The
    /// filter names the module that is meant: the magic box and the costume design share one
    /// request type, while the other two events have their own and need none.
    /// </summary>
    static IEnumerator Ask<T>(T request, object? filter = null) where T : RequestBase
    {
        SoundModule.PlaySound("ButtonClick");
        yield return WaitFor.Reply(request, filter);
    }

    [Handler("./MagicBox", ChoreScheme.SingleManaged)]
    IEnumerator Handler_MagicBox(InputAssistant.Clicked msg) => Ask(new EventModule.DisplayDialogRequest { Manual = true }, magicBoxEventModule);

    [Handler("./ButterflyCollection", ChoreScheme.SingleManaged)]
    IEnumerator Handler_ButterflyCollecting(InputAssistant.Clicked msg) => Ask(new ButterflyCollectingEventModule.OpenDialogReq { Manual = true });

    [Handler("./MakingCostumeDesign", ChoreScheme.SingleManaged)]
    IEnumerator Handler_CostumeDesign(InputAssistant.Clicked msg) => Ask(new EventModule.DisplayDialogRequest { Manual = true }, costumeDesignEventModule);

    [Handler("./SpecialCostumeEvent", ChoreScheme.SingleManaged)]
    IEnumerator Handler_SpecialCostumeEvent(InputAssistant.Clicked msg) => Ask(new SpecialCostumeEventModule.OpenDialogReq { FromMenu = true });
}
