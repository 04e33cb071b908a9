namespace Varnok;

/// <summary>Shows the partner at the left of the dialogs that begin and end a stage.</summary>
static class StagePartner
{
    /// <summary>The position is below the number of moves and beside the board, so that both can be seen.</summary>
    static readonly Vector3 place = new(56, -446, 0), scale = new(48);

    /// <summary>The distance from the bone of the head to the tip of a speech bubble.</summary>
    static readonly Vector3 bubbleOffset = new(0.16f, 0.38f, 0);

    public static Vector3 BubblePosition => EntitySystem.Get<UICharacterEffect>()!.GetLeftChracterBonePosition("head") + bubbleOffset;

    /// <param name="loop">The animation that follows and is repeated; None to repeat the first one.</param>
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
        // This is a message of its own, because the partner may be visible already.
        Animate(animation, loop);
    }

    public static void Animate(CharacterAnimation.AnimType animation, CharacterAnimation.AnimType loop = CharacterAnimation.AnimType.None) =>
        new UICharacterEffect.Animation { LeftCharacter = animation, LeftAnimationLoop = loop }.Dispatch();

    /// <summary>Warns once of what an event loses if the player leaves the stage. Returns false when there is nothing new.</summary>
    public static bool WarnOfLoss(InfoBubble bubble, StageData stageData)
    {
        var query = new EventManagerModule.CheckEventProgressLossQuery { StageData = stageData };
        if (bubble.IsVisible || !query.Query() || !query.IsExistsLoss) return false;
        bubble.Show(BubblePosition, I18N.GetText(query.TextId), query.IconInfos);
        return true;
    }
}
