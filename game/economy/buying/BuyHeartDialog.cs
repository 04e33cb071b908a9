using System.Collections;

namespace Varnok;

/// <summary>Shows how many lives the player has, with Ziriz beside them. Offers more, and leads to the neighbours, who send some.</summary>
public class BuyHeartDialog() : BuyRefillDialog(AdKind.BonusHeart, HEART_AD)
{
    const string HEART_AD = "HEART_AD";

    // Ziriz is smaller and lower than usual, because the status bar lies above her.
    static readonly Vector3 characterScale = new(60), characterPosition = new(70, -470, 0);

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas canvas = null!;

    [Managed] UICharacterEffect? uiCharacterEffect;

    Heart.State heartState;

    public override string TemplateName => "UI/BuyHeartDialog";

    protected override bool CanTakeMore => heartState is { InfiniteStatus: false, Count: < Heart.MAX_COUNT };

    public static BuyHeartDialog Show(int goldPrice, DialogOptions options) => Show<BuyHeartDialog>(goldPrice, options);

    protected override void SetupDialog()
    {
        heartState = Heart.CurrentState;
        var isEndless = heartState.InfiniteStatus;
        Tr.SetChildActiveByPath("Content/Heart/Image", !isEndless);
        Tr.SetChildActiveByPath("Content/Heart/ImageAlter", isEndless);
        SetText("Content/Heart/HeartCount", isEndless ? "" : $"{heartState.Count}");
        // Lives can be sent and requested in the town only.
        Tr.SetChildActiveByPath("Neighbors", GameSystem.FindModule<HeartTransfer>() != null);
        SetupButtons(isEmpty: !isEndless && heartState.Count == 0);
        if (isEndless)
        {
            var timeLeft = $"{I18N.GetText("dialog_timerLeft")}: {Highlight(Heart.GetInfiniteRemainTimeString())}";
            SetTexts("desc_heartUnlimitedTitle", $"{I18N.GetText("desc_heartUnlimited")}\n{timeLeft}");
        }
        else if (CanTakeMore) SetTexts("desc_heartTitle", $"{I18N.GetText("desc_heartNext")}\n{Highlight(Heart.GetChargeRemainTimeString())}");
        else SetTexts("desc_heartFullTitle", I18N.GetText("desc_heartFull"));
    }

    protected override IEnumerator InAnimation()
    {
        // One effect is enough, because every one of them reacts to the same messages.
        if (!EntitySystem.IsExist<UICharacterEffect>()) (uiCharacterEffect = new()).Setup();
        new UICharacterEffect.Show
        {
            ShowLeftForce = true,
            ShowRight = false,
            LeftAnimation = CharacterAnimation.AnimType.Suggest_Loop,
            CharacterScale = characterScale,
            LeftCharacterPosition = characterPosition,
            SortingOrder = canvas.SortingOrder + 1,
        }.Dispatch();
        return base.InAnimation();
    }

    protected override IEnumerator OutAnimation()
    {
        new UICharacterEffect.Hide().Dispatch();
        yield return base.OutAnimation();
        Smart.Cleanup(ref uiCharacterEffect);
    }

    [Handler] void Handler(Heart.StateUpdated msg) => SetupDialog();
    [Handler("./SendButton")] void Handler_SendButton(InputAssistant.Clicked msg) => CancelWith(HeartTransfer.Order.Send);
    [Handler("./RequestButton")] void Handler_RequestButton(InputAssistant.Clicked msg) => CancelWith(HeartTransfer.Order.Request);
}
