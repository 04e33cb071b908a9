/*
 * Plays the reward scene in a fixed order: costume dialog, gift burst, icons flying out to a tight
 * row, then the row spreading while the title and the optional tap text appear. Each stage waits
 * for the one before, since later positions are read from where the icons have landed. The spawned
 * icons, title and star light are kept in fields, so that ClearPresentation can release them when
 * the view is cleared. The movement chore is shared with the view's slides, so starting one
 * cancels the other.
 */
using System.Collections;

namespace Varnok;

// The part of the view that shows a reward: its gift bursts, and the items fly to the middle of the screen.
public partial class TailoringClassProgress
{
    const string CANVAS = "UIRoot/DialogCanvas";

    // Distances in the interface's world units.
    const float HUDDLED = 0.18f, SPREAD = 0.4f, TITLE_FROM = 0.7f, TITLE_TO = 0.45f;

    /// <summary>
    /// The values are names of child objects in the icon template, of which GetRewardTemplate
    /// leaves only the matching one active.
    /// </summary>
    static readonly Dictionary<ServerItemType, string> iconNames = new()
    {
        [ServerItemType.InfiniteHeart] = "InfinityHeart",
        [ServerItemType.EventTicket] = "EventTicket",
        [ServerItemType.BoosterRocketAndButterfly] = "RNB",
        [ServerItemType.BoosterBomb] = "Bomb",
        [ServerItemType.Eraser] = "Eraser",
        [ServerItemType.InfiniteBoosterRnB] = "InfiniteRNB",
        [ServerItemType.InfiniteBoosterBomb] = "InfiniteBomb",
        [ServerItemType.InfiniteBoosterCube] = "InfiniteCube",
    };

    readonly List<Transform> rewardTemplates = [];
    Transform? rewardTitle;
    FXPlayer? starLight;

    /// <summary>
    /// Worth asking before showing a reward, as an item of another type would get an icon with all
    /// these pictures switched off.
    /// </summary>
    public static bool CanShow(ServerItemType type) => iconNames.ContainsKey(type);

    /// <summary>Shows a reward. Its icons stay on the screen until <see cref="Clear"/>.</summary>
    /// <param name="rewardLevel">The number of wins that has earned the reward.</param>
    /// <param name="tapMessageText">A text that fades in at the end.</param>
    public IEnumerator DisplayRewarded(EventRewardDB.Item rewards, int rewardLevel, Text? tapMessageText)
    {
        if (rewards.CostumeItems.Count > 0) yield return TownUtility.CostumeRewardDialogChore(rewards.CostumeItems, title: null, desc: null, DialogOptions.AutoClose);

        // With 6 wins the second button matches, since the rewards are due at 2, 6 and 12. A
        // number that matches none falls back to the third.
        var box = RewardButtons.Where((_, index) => TailorClassEventModule.RewardIndexToWinCount(index + 1) == rewardLevel).FirstOrDefault(Reward3).Transform;
        box.SetActive(false);
        FXPlayer.PlayOneShot("FX/Template/Fx_cut_gift_explosion_01", Vector3.Zero, time: 1, angle: 0, scale: 260, CANVAS)?.Fx?.Position = box.Position;
        SoundModule.PlaySound("Boost2");
        yield return WaitFor.GameSeconds(0.1f);

        starLight = FXPlayer.Spawn("FX/Template/Fx_result_star_light", Vector3.Zero, angle: 0, scale: 70, CANVAS);
        // One below the canvas's own order, so that the light is drawn behind the icons.
        starLight.SetSortingOrder(SceneNodeEx.Find<Canvas>(CANVAS)!.SortingOrder - 1);
        starLight.Run();
        // The list has to be complete before any flight is built, because PlaceInRow centres the
        // row by its count.
        rewardTemplates.AddRange(rewards.ServerItems.Select(GetRewardTemplate));
        yield return Play([.. rewardTemplates.Select((icon, index) => FlyOut(icon, index, box.Position))]);
        yield return WaitFor.GameSeconds(0.3f);

        List<TweenAnimation.Data> tweens = [.. rewardTemplates.Select(SpreadOut), DropTitle()];
        if (tapMessageText)
        {
            // Made transparent before it is activated, so that it doesn't flash up before its
            // fade.
            tapMessageText.Color = tapMessageText.Color with { a = 0 };
            tapMessageText.SetActive(true);
            tweens.Add(new() { AnimType = TweenAnimation.AnimationType.Alpha, Graphic = tapMessageText, AlphaTo = 1, Duration = TWEENING_TIME });
        }
        SoundModule.PlaySound("CherryCount");
        yield return Play(tweens);
    }

    static Transform GetRewardTemplate(ServerItem item)
    {
        var icon = TemplatePool.Spawn("UI/TailorClassRewardIcon", CANVAS)!.Transform;
        foreach (var (type, name) in iconNames) icon.SetChildActiveByName(name, type == item.Type);
        // For time-limited items the count is in minutes, so 90 becomes a time span of an hour and
        // a half; a count of 3 for other items gives "x3".
        var count = ServerItemTypeUtil.IsTimeLimited(item.Type) ? I18N.GetLocalizedTimeSpanShort(TimeSpan.FromMinutes(item.Count)) : $"x{item.Count}";
        TextExForLocalize.SetText(icon.FindChildByName<Text>("Text")!, count);
        // Two groups start hidden: the icon's own appears during the flight, the one of its text
        // only when the row spreads.
        icon.FindChildByName<CanvasGroup>("Text")!.Alpha = icon.GetComponent<CanvasGroup>()!.Alpha = 0;
        icon.SetActive(true);
        return icon;
    }

    /// <summary>Returns an animation that moves an object while a group of it fades in.</summary>
    static TweenAnimation.Data Appear(Transform tr, CanvasGroup group, Vector3 from, Vector3 to) => new()
    {
        AnimType = TweenAnimation.AnimationType.GlobalPosition | TweenAnimation.AnimationType.Alpha,
        Tr = tr,
        CanvasGroup = group,
        GlobalPositionFrom = from,
        GlobalPositionTo = to,
        AlphaTo = 1,
        Duration = TWEENING_TIME,
        EasingFuncX = Easing.CubicOut,
        EasingFuncY = Easing.CubicOut,
    };

    /// <summary>
    /// The row is centred on x = 0. Three icons at a distance of 0.18 stand at -0.18, 0 and 0.18;
    /// two stand at -0.09 and 0.09.
    /// </summary>
    Vector3 PlaceInRow(int index, float distance) => new(distance * (index - (rewardTemplates.Count - 1) / 2f), 0, 0);

    TweenAnimation.Data FlyOut(Transform icon, int index, Vector3 from)
    {
        // The settings from Appear are partly replaced below. X keeps its fast start while Y
        // starts slowly, which bends the path. The delay staggers the icons: the third starts
        // after 0.26 seconds.
        var flight = Appear(icon, icon.GetComponent<CanvasGroup>()!, from, PlaceInRow(index, HUDDLED));
        flight.AnimType |= TweenAnimation.AnimationType.Scale;
        flight.ScaleFrom = new(0.5f, 0.5f, 1);
        flight.ScaleTo = Vector3.One;
        flight.AlphaFrom = 0.7f;
        flight.EasingFunc = Easing.CubicOut;
        flight.EasingFuncY = Easing.SineIn;
        flight.Duration = 0.7f;
        flight.Delay = 0.13f * index;
        flight.FuncOnEnd = () => SoundModule.PlaySound("ElementFall");
        return flight;
    }

    /// <summary>
    /// Starts from the icon's present position, so it must be built after the flight has ended.
    /// Only the text fades in, as the icon is visible by then.
    /// </summary>
    TweenAnimation.Data SpreadOut(Transform icon, int index) => Appear(icon, icon.FindChildByName<CanvasGroup>("Text")!, icon.Position, PlaceInRow(index, SPREAD));

    TweenAnimation.Data DropTitle()
    {
        rewardTitle = TemplatePool.Spawn("UI/TailorClassRewardTitle", CANVAS)!.Transform;
        var group = rewardTitle.GetComponent<CanvasGroup>()!;
        group.Alpha = 0;
        rewardTitle.SetActive(true);
        return Appear(rewardTitle, group, Vector3.UnitY * TITLE_FROM, Vector3.UnitY * TITLE_TO);
    }

    IEnumerator Play(List<TweenAnimation.Data> tweens)
    {
        // Also stops a slide of the whole view that is still running, because both use this field.
        movement.SafeCancel();
        movement = TweenAnimation.CreateChore(tweens);
        yield return WaitFor.Chore(movement);
    }

    /// <summary>
    /// Emptying the list and the fields makes a second call harmless, and keeps icons that went
    /// back to the pool out of the next reward's row.
    /// </summary>
    void ClearPresentation()
    {
        foreach (var icon in rewardTemplates) TemplatePool.Despawn(icon);
        rewardTemplates.Clear();
        if (rewardTitle) TemplatePool.Despawn(rewardTitle);
        rewardTitle = null;
        starLight?.Cleanup();
        starLight = null;
    }
}
