/*
 * Runs the pinboard from opening to closing. InAnimation draws the board, brings in Olga and then
 * either goes through the purchases and payments or lets her explain the rules.
 * ExchangeDesignAndGainReward asks the module for one step at a time and animates what it reports,
 * so the module holds the state and RefreshView can redraw the board from it at any point. The
 * status bar is taken over on opening and given back by OutAnimation, or by OnCleanup if that did
 * not finish.
 */
using System.Collections;

namespace Varnok;

/// <summary>
/// Shows Olga's pinboard. When it opens, it buys all sketches that the player can afford and pays the designs that become complete. Each
/// step is saved, so that the dialog can be closed at any moment and goes on the next time.
/// </summary>
public partial class CostumeDesignEventDialog : Dialog
{
    const string TAG = nameof(CostumeDesignEventDialog), PIN_STATE = "CostumeDesign_4";
    const float GLOW_DURATION = 0.5f;

    [SceneObject("UIRoot/UICharacterCanvas")] readonly RectTransform overlayCanvas = null!;
    [Injection] readonly CostumeDesignEventModule eventModule = null!;
    [Managed] Chore? updateChore;

    /// <summary>Whether the dialog controls the status bar: hidden, and above the dialog so that rewards can fly there.</summary>
    bool isShow;

    public override string TemplateName => "UI/MakingCostumeDesignInfoDialog";

    public static CostumeDesignEventDialog Show(DialogOptions options)
    {
        var dialog = new CostumeDesignEventDialog { Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetUpHost();
        updateChore = Chore.Execute(EventTimer.Run(Tr.FindChildByPath<Text>("Timer/Time")!, () => eventModule.RemainTime));
        return true;
    }

    protected override void OnCleanup()
    {
        // After a complete OutAnimation the flag is already false, and the bar is not released
        // twice.
        if (isShow) HoldStatusBar(isHeld: false);
        uiCharacterEffect.Cleanup();
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        HoldStatusBar(isHeld: true);
        Tr.SetActive(true);
        for (var slot = 1; slot <= CostumeDesignEventModule.SLOT_COUNT; slot++) DrawGlow(slot, glow: 0, rewardSize: 1);
        // Hidden while there is something to buy or pay; ExchangeDesignAndGainReward shows it
        // again when it is done.
        Tr.SetChildActiveByName("CloseButton", !eventModule.HasDesignToShow);
        RefreshView();
        ShowCharacter();
        yield return base.InAnimation();
        // Olga's entrance started together with the dialog's, so only the rest of her time is left
        // to wait.
        yield return WaitFor.GameSeconds(UICharacterEffect.TWEENING_TIME - DialogAnimation.DIALOG_ANIMATION_DURATION);
        SoundModule.PlaySound("QuestProgressEnd");
        // The exchange is waited for, so the opening ends only after the last payment. The
        // explanation runs on its own and does not hold up the dialog.
        if (eventModule.HasDesignToShow) yield return ExchangeDesignAndGainReward();
        else Talk(ExplainRules());
    }

    protected override IEnumerator OutAnimation()
    {
        // Also stops a running explanation, which would otherwise open its next bubble while the
        // dialog leaves.
        Talk(HideBubble(delay: 0));
        new UICharacterEffect.Hide().Dispatch();
        yield return base.OutAnimation();
        HoldStatusBar(isHeld: false);
    }

    void HoldStatusBar(bool isHeld)
    {
        isShow = isHeld;
        new PlayerStatus.SetVisibleCall { Tag = TAG, VisibleStatus = isHeld ? StatusType.None : StatusType.All, ChangeEnable = true }.Dispatch();
        new PlayerStatus.ChangerOrderLayer { IsLayerOverDialog = isHeld }.Dispatch();
    }

    void RefreshView()
    {
        SetText("Gifts/Text", I18N.GetFormatText("desc_makingCostumeDesign_12", eventModule.GainRewardCount));
        SetText("ValueText", $"{eventModule.RemainUsedBombCount}");
        for (var slot = 1; slot <= CostumeDesignEventModule.SLOT_COUNT; slot++)
        {
            SetSlotReward(slot);
            // Speed 0 makes a still picture: sketches up to the slot's step stand at the end of
            // their animation, pinned, and later ones at its start. With step 2, sketches 1 and 2
            // are pinned.
            for (var step = 1; step <= CostumeDesignEventModule.COMPLETE_STEP; step++)
                PlaySketch(slot, step, from: step <= eventModule.GetSlotStep(slot) ? 1 : 0, speed: 0);
        }
    }

    void SetSlotReward(int slot)
    {
        // Without a picture for the reward, all pictures are hidden and no amount is written.
        var shown = RewardView(slot);
        var root = RewardRoot(slot);
        for (var i = 0; i < root.ChildCount; i++) root.GetChild(i).SetActive(root.GetChild(i) == shown);
        if (shown == null || eventModule.GetSlotReward(slot) is not { } reward) return;
        shown.FindChildByName<Text>("Num")!.Value = ItemAmount.Of(reward.Type, reward.Count);
    }

    /// <summary>
    /// Slots count from 1 but these boxes from 0, so slot 1 is in RewardBox_0.
    /// </summary>
    Transform RewardRoot(int slot) => Tr.FindChildByPath($"Reward/RewardBox_{slot - 1}/On/RewardItem")!;

    /// <summary>Returns the picture of a slot's reward; null when the board has none for it.</summary>
    Transform? RewardView(int slot) => eventModule.GetSlotReward(slot) is { } reward ? RewardRoot(slot).FindChildByName($"{reward.Type}") : null;

    void PlaySketch(int slot, int step, float from, float speed)
    {
        // Sketches are numbered through all slots. If a design had 4 steps, step 3 of slot 2 would
        // be sketch 7.
        var sketch = Tr.FindChildByPath<Animator>($"CostumeDesign/CostumeDesign_{(slot - 1) * CostumeDesignEventModule.COMPLETE_STEP + step}")!;
        // A new sketch flies in above the others.
        if (speed > 0) sketch.Transform.SiblingIndex = sketch.Transform.Parent!.ChildCount - 1;
        sketch.Speed = speed;
        sketch.Play(PIN_STATE, normalizedTime: from);
        // Applies the chosen pose at once, even at speed 0, instead of with the animator's next
        // update.
        sketch.Update(0);
    }

    void DrawGlow(int slot, float glow, float rewardSize)
    {
        Tr.FindChildByName<CanvasGroup>($"Slot{slot}Fx")!.Alpha = glow;
        RewardRoot(slot).LocalScale = new(rewardSize, rewardSize, 1);
    }

    IEnumerator ExchangeDesignAndGainReward()
    {
        // Olga speaks only when a sketch can be bought. A finished design that is still unpaid can
        // be paid without it.
        if (eventModule.CanAffordDesign)
        {
            yield return ShowBubble(I18N.GetText("desc_makingCostumeDesign_3"));
            yield return WaitFor.Seconds(0.5f);
            // Closes the bubble in the background after the reading time, while the purchases
            // below go on.
            Talk(HideBubble(READING_TIME));
        }
        while (eventModule.HasDesignToShow)
        {
            // Each round buys at most one sketch and pays at most one design. A result of 0 means
            // that nothing was bought, but a complete slot is still paid.
            if (eventModule.ExchangeDesign() is > 0 and var slot) yield return PlayExchangeAnimation(slot);
            if (eventModule.CompleteSlot > 0) yield return PayDesign(eventModule.CompleteSlot);
        }
        Tr.SetChildActiveByName("CloseButton", true);
    }

    IEnumerator PlayExchangeAnimation(int slot)
    {
        // The module has already counted the new sketch, so this draws it as pinned, and the next
        // line sends it back to the start to fly in. The other way round, the refresh would freeze
        // it.
        RefreshView();
        PlaySketch(slot, eventModule.GetSlotStep(slot), from: 0, speed: 1);
        SoundModule.PlaySound("QuestStarFlyBegin");
        yield return WaitFor.Seconds(1);
    }

    IEnumerator PayDesign(int slot)
    {
        // A reward without a picture skips the flight but is still granted below. The type is read
        // before GainReward, which may change the slot.
        if (RewardView(slot) is { } view)
        {
            SoundModule.PlaySound("QuestStarFlyEnd");
            var type = TownUtility.GetItemFlyTypeFromItemType(eventModule.GetSlotReward(slot)!.Type);
            yield return TownUtility.ItemFlyChore(new TownUtility.ItemFlyData { Type = type, Tr = view, CanvasTr = overlayCanvas, SkipRestoreTrVisibleStatus = true });
        }
        eventModule.GainReward(slot);
        new UICharacterEffect.Animation { RightCharacter = CharacterAnimation.AnimType.Joy1, RightAnimationLoop = CharacterAnimation.AnimType.Standing }.Dispatch();
        // The reward is kept at size 0 while the glow rises, so the refresh at full glow hides the
        // switch to the slot's new state. Then the glow fades and the next reward grows in.
        yield return TweenAnimation.Over(GLOW_DURATION, rate => DrawGlow(slot, Easing.CubicOut(rate), rewardSize: 0));
        RefreshView();
        yield return TweenAnimation.Over(GLOW_DURATION, rate => DrawGlow(slot, 1 - Easing.CubicIn(rate), Easing.BackOut(rate)));
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);

    /// <summary>Hides the status bar again, as the town shows it when its camera has arrived.</summary>
    [Handler]
    IEnumerator Handler(TownCameraController.OpenningCompleted msg)
    {
        // Waits a frame so that the town's own reaction to this message comes first. The dialog
        // may have closed by then, hence the check.
        yield return WaitFor.Update();
        if (isShow) HoldStatusBar(isHeld: true);
    }
}
