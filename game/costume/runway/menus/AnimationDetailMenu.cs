/*
 * Lists the poses that the current character can strike, each with a small picture, and sends the
 * choice to the runway as a message to repeat that pose. SetupMenu adds the items at once, while a
 * chore fills in their pictures over the next frames with a separate model dressed like the
 * character. An item's name is the AnimType's own name, which Choose turns back into the value;
 * None stands for random poses.
 */
using System.Collections;
using static Varnok.CharacterAnimation;
using static Varnok.CharacterAnimation.AnimType;

namespace Varnok;

/// <summary>The photo studio's menu of animations. It starts with random poses each time.</summary>
public class AnimationDetailMenu : ScreenshotDetailMenu
{
    const string RANDOM_ANIMATION_NAME = "Random";

    static readonly AnimType[] SNAPSHOT_ANIMATIONS =
    [
        Talking1, Talking2, Talking3, Talking4, Talking5, StandingIdle1, StandingIdle2, StandingIdle3,
        Change, Change2, Change3, Change4, Change5, Change6, Change7, Change8, Change9, Change10,
        Awkward, Clapping, Disappoint, Joy1, Joy2, Laugh1, Laugh2, Lookaround, No, Realize, Sad, Satisfy, Shameful, Sorry, StayAway,
        Success, Suggest, Surprise, Suspicion, Thinking, ThumbsUp, Yes, Yes2,
    ];

    /// <summary>The frame of the pictures: from the head to the hips, with room for the arms.</summary>
    static readonly TownUtility.BakeCharacterData frame = TownUtility.BakeCharacterData.Around("neck", new(0, 0.06f), size: 0.95f);

    [SceneObject(BUTTONS + "/AnimationButton")] readonly RectTransform animationButtonTr = null!;
    [SceneObject(BUTTONS + "/AnimationButton/Image")] readonly Image selectedAnimImage = null!;

    [Injection] readonly RunwayCanvasController canvasController = null!;
    [Managed] Chore? portraitChore;
    [Managed] PortraitDouble? model;

    /// <summary>
    /// None means random poses here, not a lack of animation.
    /// </summary>
    AnimType selectedAnimation = None;

    [TemplatePool("UI/AnimationMenu", PANEL, "AnimationMenu")] public override RectTransform MenuTr { get; set; } = null!;

    protected override string SelectedName => selectedAnimation == None ? RANDOM_ANIMATION_NAME : $"{selectedAnimation}";

    public override void SetupMenu()
    {
        var figure = canvasController.RigCharacter;
        // Setup can run again for another character, so the items, chore and model of the last
        // time go first.
        ClearPoses();
        selectedAnimation = None;
        animationButtonTr.SetActive(figure.IsHumanType());
        // Animals get no pose items and no model; their button is hidden as well.
        if (!figure.IsHumanType()) return;
        model = new();
        model.Figure.DressLike(figure);
        var poses = SNAPSHOT_ANIMATIONS.Where(pose => !figure.IsIgnoredAnim(pose));
        // The list is built in full before the chore starts, so all items exist right away, and a
        // long list doesn't hold up a frame with its pictures.
        portraitChore = Chore.Execute(PortrayPoses(model, [.. poses.Select(pose => (pose, PictureOf(AddItem($"{pose}"))))]));
        UpdateListItems(updateScroll: false);
    }

    protected override void OnCleanup()
    {
        ClearPoses();
        base.OnCleanup();
    }

    protected override void ShowOnButton(Transform item) => selectedAnimImage.Sprite = PictureOf(item).Sprite;

    protected override void Choose(string itemName)
    {
        // Enum.Parse throws on an unknown name, so each item other than the random one must be
        // named exactly like an AnimType.
        selectedAnimation = itemName == RANDOM_ANIMATION_NAME ? None : Enum.Parse<AnimType>(itemName);
        if (selectedAnimation == None) new RunwayCanvasController.PlayRandomAnimationRepeatedlyCall { AnimGroup = AnimGroup.DressRoom }.Dispatch();
        else new RunwayCanvasController.PlayAnimationRepeatedlyCall { AnimType = selectedAnimation }.Dispatch();
        UpdateListItems(updateScroll: false);
    }

    /// <summary>Makes the pictures of the poses, one per frame.</summary>
    static IEnumerator PortrayPoses(PortraitDouble model, List<(AnimType Pose, Image Picture)> items)
    {
        foreach (var (pose, picture) in items)
        {
            // The with expression makes a copy, so the shared frame keeps its own pose.
            model.Portray(picture, frame with { Pose = pose });
            yield return WaitFor.Update();
        }
    }

    void ClearPoses()
    {
        // The chore draws with the model into the items' images, so it must stop before either is
        // removed.
        portraitChore.SafeCancel();
        RemoveAddedItems();
        Smart.Cleanup(ref model);
    }

    [Handler("AnimationItem")] void Handler(InputAssistant.Clicked msg) => Click(msg);
}
