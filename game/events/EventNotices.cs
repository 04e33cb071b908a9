using System.Collections;

namespace Varnok;

/// <summary>What several events share: cutscenes, plain messages, a gauge that fills up, and the bubble with a box's gifts.</summary>
public static class EventNotices
{
    /// <summary>The options of a dialog that only informs: it opens above other dialogs and closes when clicked outside.</summary>
    public const DialogOptions INFO_OPTIONS = DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside;

    /// <summary>Plays a cutscene of an event; does nothing outside the town.</summary>
    public static IEnumerator PlayCutscene(string cutscene, Module owner)
    {
        if (GameSystem.FindModule<TownCutscene>() is { } player) yield return player.PlayEventCutscene(cutscene, owner.GetType().Name);
    }

    /// <summary>Shows a message with an OK, and waits until it has closed.</summary>
    public static IEnumerator Tell([Names(NameKind.Text)] string titleId, [Names(NameKind.Text)] string contentId, DialogOptions options)
    {
        yield return ClosableDialog.Show(I18N.GetText(titleId), I18N.GetText(contentId), I18N.GetText("btn_ok"), options).WaitForClose();
    }

    public static void ShowGiftsOfBox(Transform box, List<RewardBubble.Item> items) => RewardBubble.Show(new()
    {
        Items = items,
        Position = box.Position + new Vector3(0.015f, 0.065f, 0),
        Style = RewardBubble.Style.Upper,
        TipDir = RewardBubble.TipDir.Right,
        Scale = 0.777f,
    });

    /// <summary>Animates a gauge for one second, with its sound.</summary>
    /// <param name="draw">Draws the gauge. Its argument is how far the animation has come, from 0 to 1.</param>
    public static IEnumerator FillGauge(Action<float> draw)
    {
        yield return TweenAnimation.Over(seconds: 1, rate =>
        {
            if (!SoundModule.IsPlaying("QuestProgress")) SoundModule.PlaySound("QuestProgress");
            draw(Easing.QuadOut(rate));
        });
        SoundModule.PlaySound("QuestProgressEnd");
    }
}
