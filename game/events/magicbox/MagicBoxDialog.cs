/*
 * Plays the last stage's effect on a row of five box animators and lets the player look up what
 * each box gives. Show passes in whether a box was gained or all were lost; OnSetup fills in
 * marks, bar and timer from MagicBoxEventModule, and InAnimation picks ShowBoxes or CloseBoxes.
 * Both pose the boxes as they were, wait for the dialog's own entrance and only then play the
 * change. Each clears its flag when it starts, so a repeated entrance doesn't replay it.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows Anna and her five magic boxes. After a win the next one opens; after a loss all of them close.</summary>
public class MagicBoxDialog : Dialog
{
    const float HOST_SCALE = 44;

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    [Injection] readonly MagicBoxEventModule magicBoxEventModule = null!;
    [Managed] Chore? timerUpdateChore;

    Animator[] animators = [];
    CompositeRigCharacter? character;
    bool isBonusAdded, isBonusLost;

    public override string TemplateName => "UI/MagicBoxDialog";

    public static MagicBoxDialog Show(bool isBonusAdded, bool isBonusLost, DialogOptions options)
    {
        var dialog = new MagicBoxDialog { isBonusAdded = isBonusAdded, isBonusLost = isBonusLost, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var open = magicBoxEventModule.BonusLevelClamped;
        animators = new Animator[MagicBoxEventModule.BOX_COUNT];
        for (var box = 1; box <= animators.Length; box++)
        {
            animators[box - 1] = Tr.FindChildByPath<Animator>($"Frame/ItemList/RewardItem{box}")!;
            Tr.SetChildActiveByPath($"Frame/Mark{box}/Reached", box <= open);
        }
        // Takes the unclamped level, so after seven wins the text says 7 while five boxes are
        // marked.
        SetText("Frame/SuccessCountText", I18N.GetFormatText("desc_boxMagicEvent_6", magicBoxEventModule.BonusLevel));
        // Five boxes have four gaps between them, so three open boxes fill 2 / 4 = 0.5 of the bar.
        Tr.FindChildByPath<Image>("Frame/Bar_2")!.FillAmount = (open - 1f) / (animators.Length - 1);
        timerUpdateChore = Chore.Execute(EventTimer.Run(Tr.FindChildByPath<Text>("Frame/Timer/Time")!, () => magicBoxEventModule.RemainTime));
        return true;
    }

    protected override void OnCleanup()
    {
        if (character != null) UICharacterManager.Cleanup(character);
        // Lets the next InAnimation create a new character, as it keeps one that is already there.
        character = null;
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        Tr.SetActive(true);
        character ??= UICharacterManager.Create("anna", new(HOST_SCALE), Vector3.Zero, flipX: false, dialogCanvas.SortingOrder + 1,
            Tr.FindChildByPath("Frame/CharacterHolder")!, worldPositionStays: false);
        Gesture(CharacterAnimation.AnimType.Standing);
        return isBonusLost ? CloseBoxes() : ShowBoxes();
    }

    /// <summary>Plays an animation of Anna once, after which she stands again.</summary>
    void Gesture(CharacterAnimation.AnimType animation)
    {
        character?.Play(CharacterAnimation.GetClipName(animation), loop: false);
        character?.QueueAtTail(CharacterAnimation.GetClipName(CharacterAnimation.AnimType.Standing), loop: true, delay: 0);
    }

    IEnumerator ShowBoxes()
    {
        var newest = magicBoxEventModule.BonusLevelClamped - 1;
        var opensNow = isBonusAdded && newest >= 0;
        isBonusAdded = false;
        // Indexes count from 0. At level 3, newest is 2: boxes 0 and 1 are open, 3 and 4 closed,
        // and box 2 stays closed only if it is about to open. At level 0, newest is -1 and all are
        // closed.
        Pose(box => box < newest ? "Opened" : box > newest || opensNow ? "Closed" : "OpenedNow");
        yield return base.InAnimation();
        if (!opensNow) yield break;

        Gesture(CharacterAnimation.AnimType.Joy1);
        SoundModule.PlaySound("QuestReward_Jingle", delay: 0.3f);
        SoundModule.PlaySound("PopUpShow03", delay: 3);
        yield return animators[newest].WaitForPlay("Open");
        animators[newest].Play("OpenedNow");
    }

    IEnumerator CloseBoxes()
    {
        // BonusLevelPrev still holds the lost streak here, because the module resets it only after
        // this dialog has closed. A streak of 7 becomes 5, and the lower bound of 1 keeps wereOpen
        // - 1 a valid index.
        var wereOpen = Math.Clamp(magicBoxEventModule.BonusLevelPrev, 1, animators.Length);
        isBonusLost = false;
        SoundModule.PlaySound("DayEnd_jingle");
        Pose(box => box < wereOpen ? "CloseReady" : "Closed");
        yield return base.InAnimation();
        yield return WaitFor.Seconds(1);
        Gesture(CharacterAnimation.AnimType.Disappoint);
        // Starts the other boxes without waiting and waits for the last one alone, so that all
        // close together.
        foreach (var box in animators[..(wereOpen - 1)]) box.Play("Close");
        yield return animators[wereOpen - 1].WaitForPlay("Close");
    }

    void Pose(Func<int, string> stateOfBox)
    {
        foreach (var (index, animator) in animators.Index())
        {
            animator.Play(stateOfBox(index));
            // Applies the new state at once instead of at the next frame, so the dialog doesn't
            // appear with boxes in their former pose.
            animator.Update(0);
        }
    }

    void ShowGifts(int box)
    {
        // These are the gifts for having this many boxes open, not what this box adds: box 5 shows
        // 5 moves in total, not 3 + 5. Kinds with a count of 0 are left out below, so box 1 shows
        // only a cube.
        var gifts = MagicBoxEventModule.GiftsOf(box);
        List<RewardBubble.Item> items =
        [
            new(RewardBubble.ItemType.BoosterCube, gifts.Cubes), new(RewardBubble.ItemType.Butterfly, gifts.Butterflies),
            new(RewardBubble.ItemType.Bomb, gifts.Bombs), new(RewardBubble.ItemType.Turn, gifts.Moves),
        ];
        EventNotices.ShowGiftsOfBox(animators[box - 1].Transform, items.FindAll(item => item.Count > 0));
    }

    [Handler("./RewardItem1")] void Handler_RewardItem1(InputAssistant.PointerClicked msg) => ShowGifts(box: 1);
    [Handler("./RewardItem2")] void Handler_RewardItem2(InputAssistant.PointerClicked msg) => ShowGifts(box: 2);
    [Handler("./RewardItem3")] void Handler_RewardItem3(InputAssistant.PointerClicked msg) => ShowGifts(box: 3);
    [Handler("./RewardItem4")] void Handler_RewardItem4(InputAssistant.PointerClicked msg) => ShowGifts(box: 4);
    [Handler("./RewardItem5")] void Handler_RewardItem5(InputAssistant.PointerClicked msg) => ShowGifts(box: 5);
    [Handler("./OkButton")] void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
    [Handler("./CloseButton")] void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
