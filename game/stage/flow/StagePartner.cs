namespace Varnok;

/// <summary>The partner at the left of what a stage asks or celebrates.</summary>
static class StagePartner
{
    /// <summary>Below the moves and beside the board, so that both stay in sight.</summary>
    static readonly Vector3 place = new(56, -446, 0), scale = new(48);

    /// <summary>From the bone of the head to where the tip of a bubble ends.</summary>
    static readonly Vector3 bubbleOffset = new(0.16f, 0.38f, 0);

    public static Vector3 BubblePosition => EntitySystem.Get<UICharacterEffect>()!.GetLeftChracterBonePosition("head") + bubbleOffset;

    /// <param name="loop">What follows the animation; none: it is repeated.</param>
    public static void Show(StagePlayInfo play, CharacterAnimation.AnimType animation, CharacterAnimation.AnimType loop = CharacterAnimation.AnimType.None)
    {
        new UICharacterEffect.Show
        {
            ShowLeftForce = true,
            ShowRight = false,
            LeftCharacterId = play.Partner.ToString().ToLowerInvariant(),
            LeftCharacterPosition = place,
            CharacterScale = scale,
            SortingOrder = TransformEx.Find("UIRoot/DialogCanvas")!.GetComponent<Canvas>()!.SortingOrder + 1,
        }.Dispatch();
        // Apart from the call: the partner may be there already.
        Animate(animation, loop);
    }

    public static void Animate(CharacterAnimation.AnimType animation, CharacterAnimation.AnimType loop = CharacterAnimation.AnimType.None) =>
        new UICharacterEffect.Animation { LeftCharacter = animation, LeftAnimationLoop = loop }.Dispatch();

    /// <summary>Tells once what an event loses when the play is left now. False when there is nothing new to tell.</summary>
    public static bool WarnOfLoss(InfoBubble bubble, StageData stageData)
    {
        var query = new EventManagerModule.CheckEventProgressLossQuery { StageData = stageData };
        if (bubble.IsVisible || !query.Query() || !query.IsExistsLoss) return false;
        bubble.Show(BubblePosition, I18N.GetText(query.TextId), query.IconInfos);
        return true;
    }
}
