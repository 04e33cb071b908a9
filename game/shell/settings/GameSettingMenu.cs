namespace Varnok;

/// <summary>The gear in the town's menu, which opens the settings.</summary>
public class GameSettingMenu : SideMenuEntity
{
    [SceneObject("UIRoot/TownMenuCanvas/GameSetting")] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/GameSetting")] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.GameSetting;
    public override float ShowX => -52;
    public override float HideX => 140;

    /// <summary>Shows or hides the gear without an animation, if the menu shows it at all.</summary>
    public void SetActiveDirectly(bool status)
    {
        if (IsVisible) RectTr.SetActive(status);
    }

    [Handler("TownMenuCanvas/GameSetting")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) new GameSettingDialog.DialogShowCall().Dispatch();
    }

    /// <summary>Hides the gear during steps of the tutorial that come before the town's news.</summary>
    [Handler]
    void Handler(TownTutorial.Begin msg)
    {
        if (msg.Kind != TownTutorial.Kind.None && !TownPopupSequenceModule.IsSequenceEnd()) SetActiveDirectly(false);
    }

    [Handler]
    void Handler(TownTutorial.End msg) => SetActiveDirectly(true);
}
