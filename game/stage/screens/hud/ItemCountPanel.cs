using System.Collections;

namespace Varnok;

/// <summary>Shows how many butterflies or bombs the player has used in this stage, while an event collects them.</summary>
public class ItemCountPanel(ItemCountPanel.CountType mode) : SidePanel
{
    const string TEMPLATE = "UI/ItemCountPanel";
    const float BOUNCE_SECONDS = 0.3f, HURRIED_BOUNCE_SECONDS = 0.1f, BOUNCE_SCALE = 1.25f;

    /// <summary>Seconds until a bomb is counted, because it is reported when it is touched, not when it explodes.</summary>
    const float BOMB_DELAY = 0.5f;

    [TemplatePool(TEMPLATE, "UIRoot/StageCanvas", DoNotInitializeTransform = true)] readonly RectTransform panel = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Board")] readonly RectTransform board = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Board")] readonly CanvasGroup boardGroup = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Board/ValueText")] readonly Text valueText = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Board/Icon/butterfly")] readonly Image butterflyIcon = null!;
    [TemplatePool(TEMPLATE, ChildPath = "Board/Icon/powerupitem")] readonly Image powerUpItemIcon = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection(CanBeNull = true)] readonly CostumeDesignEventModule? costumeDesignEventModule = null;
    [Managed] Chore bounceAnimationChore = null!;

    /// <summary>The number of bounces that still have to be played.</summary>
    int bounceCount;

    public enum CountType { None, Butterfly, PowerUpItem }

    public CountType Mode => mode;

    protected override RectTransform Panel => panel;
    protected override int Side => -1;

    public int GetCount() => mode == CountType.Butterfly ? stageData.UsedButterflyCountOnStage : costumeDesignEventModule?.UsedBombCountOnStage ?? 0;

    protected override bool OnSetup()
    {
        valueText.Value = "0";
        board.LocalScale = Vector3.One;
        boardGroup.Alpha = 1;
        butterflyIcon.SetActive(mode == CountType.Butterfly);
        powerUpItemIcon.SetActive(mode == CountType.PowerUpItem);
        bounceAnimationChore = Chore.Create(PlayBounces);
        // Drawn behind the cover that hides a lost board.
        panel.SiblingIndex = 0;
        panel.SetActive(false);
        return mode != CountType.None;
    }

    protected override void OnCleanup() => bounceCount = 0;

    void Bounce(CountType counted)
    {
        if (counted != mode) return;
        bounceCount++;
        if (!bounceAnimationChore.IsExecuting) bounceAnimationChore.Execute();
    }

    IEnumerator PlayBounces()
    {
        // The count is complete only at the end of the frame, as several butterflies can start at once.
        yield return mode == CountType.PowerUpItem ? WaitFor.Seconds(BOMB_DELAY) : WaitFor.Update();
        while (bounceCount > 0)
        {
            bounceCount--;
            valueText.Value = $"{Math.Max(0, GetCount() - bounceCount)}";
            for (var rate = 0f; rate < 1; rate += Time.Delta / (bounceCount > 1 ? HURRIED_BOUNCE_SECONDS : BOUNCE_SECONDS))
            {
                var thereAndBack = 1 - Math.Abs(2 * Easing.CircOut(rate) - 1);
                board.LocalScale = new(float.Lerp(1, BOUNCE_SCALE, thereAndBack));
                yield return WaitFor.Update();
            }
            board.LocalScale = Vector3.One;
        }
    }

    [Handler]
    IEnumerator Handler(StageEnterDirect.BoosterDeployed msg)
    {
        panel.SetActive(true);
        yield return Slide(HiddenX, to: 0, Easing.QuintOut);
    }

    // The scene behind it is as dark as the panel has to be.
    [Handler] void Handler(Focusing.FocusingUpdate msg) => boardGroup.Alpha = 1 - msg.Alpha;
    [Handler] void Handler(Focusing.FocusingEnd msg) => boardGroup.Alpha = 1;
    [Handler] void Handler(ButterflyBomb.FlightStart msg) => Bounce(CountType.Butterfly);
    [Handler] void Handler(BombTile.Used msg) => Bounce(CountType.PowerUpItem);
}
