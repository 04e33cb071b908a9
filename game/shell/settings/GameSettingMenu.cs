using System.Collections;

namespace Varnok;

/// <summary>The gear in the town.</summary>
public class GameSettingMenu : MenuEntity
{
    const float SHOW_X = -52;
    const float HIDE_X = 140;

    [SceneObject("UIRoot/TownMenuCanvas/GameSetting")] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/GameSetting")] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.GameSetting;

    /// <summary>Without sliding, and only while the menu shows the gear.</summary>
    public void SetActiveDirectly(bool status)
    {
        if (IsVisible) RectTr.SetActive(status);
    }

    protected override void Show() => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { X = SHOW_X };
    protected override void Hide() => RectTr.AnchoredPosition = RectTr.AnchoredPosition with { X = HIDE_X };

    protected override IEnumerator ShowAnimation() => TweenAnimation.SlideX(RectTr, HIDE_X, SHOW_X, 0.3f, Easing.BackOut);
    protected override IEnumerator HideAnimation() => TweenAnimation.SlideX(RectTr, SHOW_X, HIDE_X, 0.15f, Easing.Linear);

    [Handler("TownMenuCanvas/GameSetting")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (!IsVisible) return;
        SoundModule.PlaySound("ButtonClick");
        SelectedMsg.Dispatch();
        new GameSettingDialog.DialogShowCall().Dispatch();
    }

    /// <summary>A step that comes before what is new in town has the player to itself.</summary>
    [Handler]
    void Handler(TownTutorial.Begin msg)
    {
        if (msg.Kind != TownTutorial.Kind.None && !TownPopupSequenceModule.IsSequenceEnd()) SetActiveDirectly(false);
    }

    [Handler]
    void Handler(TownTutorial.End msg) => SetActiveDirectly(true);
}
