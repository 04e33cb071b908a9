namespace Varnok;

/// <summary>The gear in the town.</summary>
public class GameSettingMenu : SideMenuEntity
{
    [SceneObject("UIRoot/TownMenuCanvas/GameSetting")] public override RectTransform RectTr { get; set; } = null!;
    [SceneObject("UIRoot/TownMenuCanvas/GameSetting")] public override Button Button { get; set; } = null!;
    public override MenuType MenuType => MenuType.GameSetting;
    public override float ShowX => -52;
    public override float HideX => 140;

    /// <summary>Without sliding, and only while the menu shows the gear.</summary>
    public void SetActiveDirectly(bool status)
    {
        if (IsVisible) RectTr.SetActive(status);
    }

    [Handler("TownMenuCanvas/GameSetting")]
    void Handler(InputAssistant.Clicked msg)
    {
        if (AcceptClick()) new GameSettingDialog.DialogShowCall().Dispatch();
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
