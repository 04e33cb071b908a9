using System.Collections;

namespace Varnok;

/// <summary>A speech bubble with a text and optional icons. Its owner sets it up, shows and hides it, and cleans it up.</summary>
public class InfoBubble : ResettableEntity
{
    const string TEMPLATE = "UI/InfoBubble", PARENT = "UIRoot/UICharacterCanvas";
    const float BUBBLE_ALPHA_DURATION = 0.17f, BUBBLE_SCALE_DURATION = 0.2f;

    /// <summary>The seconds after which the player has noticed a new bubble. A double click is over by then.</summary>
    const float NOTICING_DURATION = 0.4f;

    static readonly Vector3 BUBBLE_MIN_SCALE = new(0.1f, 0.1f, 1);

    [TemplatePool(TEMPLATE, PARENT)] readonly RectTransform bubbleTr = null!;
    [TemplatePool(TEMPLATE, PARENT, ChildPath = "Text")] readonly Text text = null!;
    [TemplatePool(TEMPLATE, PARENT, ChildPath = "Text")] readonly CanvasGroup textCanvasGroup = null!;
    [TemplatePool(TEMPLATE, PARENT, ChildPath = "Icons")] readonly RectTransform iconsTr = null!;
    [TemplatePool(TEMPLATE, PARENT, ChildPath = "Icons")] readonly CanvasGroup iconsCanvasGroup = null!;
    [Managed] Chore? chore;

    /// <param name="Type">The name of the icon; so far there is only "MagicBox".</param>
    /// <param name="Data">The text on the icon.</param>
    public record struct IconInfo(string Type, string Data);

    /// <summary>Whether the bubble should be visible; its animation may still be running.</summary>
    public bool IsVisible { get; private set; }

    /// <summary>Whether the bubble comes or goes, or has come so recently that what the player does can't be an answer to it.</summary>
    public bool IsExecuting => chore is { IsExecuting: true };

    /// <param name="position">The point in the world at which the bubble's tip points.</param>
    /// <param name="value">The text in the player's language.</param>
    public void Show(Vector3 position, string value, List<IconInfo>? iconInfos = null)
    {
        bubbleTr.Position = position;
        TextExForLocalize.SetText(text, value);
        ShowIcons(iconInfos ?? []);
        chore.SafeCancel();
        chore = Chore.Execute(ShowBubbleChore);
        IsVisible = true;
    }

    /// <summary>Points the bubble at another place, for a window that has changed.</summary>
    public void MoveTo(Vector3 position) => bubbleTr.Position = position;

    public void Hide()
    {
        chore.SafeCancel();
        chore = Chore.Execute(HideBubbleChore);
        IsVisible = false;
    }

    protected override bool OnSetup()
    {
        bubbleTr.SetActive(false);
        IsVisible = false;
        return true;
    }

    protected override void OnCleanup() => chore.SafeCancel();

    void ShowIcons(List<IconInfo> iconInfos)
    {
        for (var i = 0; i < iconsTr.ChildCount; i++) iconsTr.GetChild(i).SetActive(false);
        // Without icons, the text uses the whole width.
        iconsTr.SetActive(false);
        foreach (var (type, data) in iconInfos)
        {
            if (iconsTr.FindChildByPath(type) is not { } icon)
            {
                EngineConsole.Warning("Unknown icon type " + type);
                continue;
            }
            icon.FindChildByName<Text>("Text")!.Value = data;
            icon.SetActive(true);
            iconsTr.SetActive(true);
        }
    }

    IEnumerator ShowBubbleChore()
    {
        textCanvasGroup.Alpha = iconsCanvasGroup.Alpha = 0;
        bubbleTr.SetActive(true);
        yield return Tween(BUBBLE_MIN_SCALE, Vector3.One, Easing.BackOut, alphaFrom: 0, Easing.SineIn);
        yield return WaitFor.Seconds(NOTICING_DURATION);
    }

    IEnumerator HideBubbleChore()
    {
        yield return Tween(Vector3.One, BUBBLE_MIN_SCALE, Easing.BackIn, alphaFrom: 1, Easing.SineOut);
        bubbleTr.SetActive(false);
    }

    /// <summary>Animates size and opacity in one loop, so that cancelling the routine stops both.</summary>
    IEnumerator Tween(Vector3 from, Vector3 to, Func<float, float> sizing, float alphaFrom, Func<float, float> fading)
    {
        for (var time = TimeTracker.Create(BUBBLE_SCALE_DURATION); ;)
        {
            var rate = time.IntervalRate01;
            var faded = fading(Math.Min(1, rate * BUBBLE_SCALE_DURATION / BUBBLE_ALPHA_DURATION));
            bubbleTr.LocalScale = Vector3.Lerp(from, to, sizing(rate));
            textCanvasGroup.Alpha = iconsCanvasGroup.Alpha = float.Lerp(alphaFrom, 1 - alphaFrom, faded);
            if (rate >= 1) yield break;
            yield return WaitFor.Update();
        }
    }
}
