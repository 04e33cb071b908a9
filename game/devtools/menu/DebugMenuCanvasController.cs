using System.Collections;

namespace Varnok;

/// <summary>
/// The developers' menu: buttons in a corner of each screen, and a window with a tab for each group of commands and one for the variables.
/// Without the switch "DebugMenu", none of it is shown.
/// </summary>
public partial class DebugMenuCanvasController : Module
{
    public const float MENU_ACTIVE_X = 0, MENU_INACTIVE_X = 2000, MENU_TWEEN_TIME = 0.5f;

    /// <summary>The beginning of the names of all buttons for commands. "_" and the command's name follow.</summary>
    public const string COMMAND_BUTTON = "DevCommandButtonTemplate";

    const string CANVAS = "DebugMenuCanvas", ROOT = "UIRoot/" + CANVAS, FIRST_TAB = "Varnok", VARIABLE_TAB = "Variable";

    /// <summary>Groups whose commands are only used by key or command line.</summary>
    static readonly string[] groupsWithoutTab = ["AniGif", "Built-in"];

    [SceneObject(ROOT)] readonly RectTransform canvasTr = null!;
    [SceneObject(ROOT + "/FpsText")] readonly Text fpsText = null!;
    [SceneObject(ROOT + "/TitleMenuButton")] readonly RectTransform titleMenuButtonTr = null!;
    [SceneObject(ROOT + "/StageMenuButton")] readonly RectTransform stageMenuButtonTr = null!;
    [SceneObject(ROOT + "/TownMenuButton")] readonly RectTransform townMenuButtonTr = null!;
    [SceneObject(ROOT + "/SelectStageButton")] readonly RectTransform selectStageButtonTr = null!;
    [SceneObject(ROOT + "/SelectStageButtonInStage")] readonly RectTransform selectStageButtonInStageTr = null!;
    [SceneObject(ROOT + "/Tabs")] readonly TabControl tabs = null!;
    [SceneObject(ROOT + "/Tabs")] readonly RectTransform tabsTr = null!;
    [SceneObject(ROOT + "/CommandTab")] readonly SceneNode commandTabOriginal = null!;
    [Injection] readonly FpsModule fpsModule = null!;

    Tween? slide;

    /// <summary>Whether the window is open or opening.</summary>
    bool isShowing;

    /// <summary>Closes the window, for a command whose effect is behind it.</summary>
    public class CloseCall : MessageBase;

    static bool IsOn => GameSystem.IsConfigOn("DebugMenu");

    bool IsSliding => slide is { IsDone: false };

    /// <summary>Whether the window is open; false while it is moving.</summary>
    public bool IsMenuOpened() => isShowing && !IsSliding;

    public string GetSelectedTabName() => tabs.Selected;

    public override void OnRegistered()
    {
        canvasTr.SetActive(false);
        fpsText.Node.SetActive(UIOptions.ShowFps);
        PlaceWindow(MENU_INACTIVE_X);
        tabsTr.SetActive(false);
    }

    public override void OnUnregistering()
    {
        slide?.Kill();
        if (canvasTr) canvasTr.SetActive(false);
    }

    public override void Update()
    {
        if (fpsModule.FpsChanged && fpsText.IsActiveAndEnabled) fpsText.Value = $"{fpsModule.Fps:F1}";
    }

    void UpdateMenuButtons(AppStateModule.State state)
    {
        canvasTr.SetActive(IsOn);
        titleMenuButtonTr.SetActive(IsOn && state == AppStateModule.State.Title);
        stageMenuButtonTr.SetActive(IsOn && state == AppStateModule.State.Stage);
        selectStageButtonInStageTr.SetActive(IsOn && state == AppStateModule.State.Stage);
        townMenuButtonTr.SetActive(IsOn && state == AppStateModule.State.Town);
        selectStageButtonTr.SetActive(IsOn && state == AppStateModule.State.Town);
    }

    IEnumerator ToggleWindow()
    {
        if (IsSliding) yield break;
        SoundModule.PlaySound("ButtonClick");
        Slide(show: !isShowing);
        if (isShowing)
        {
            tabsTr.SetActive(true);
            DeployVariables();
            DeployCommands();
        }
        while (IsSliding) yield return null;
    }

    void SlideAway()
    {
        if (isShowing) Slide(show: false);
    }

    void Slide(bool show)
    {
        isShowing = show;
        slide?.Kill();
        slide = Tween.Run(tabsTr.AnchoredPosition.X, show ? MENU_ACTIVE_X : MENU_INACTIVE_X, MENU_TWEEN_TIME, show ? Easing.CubicOut : Easing.CubicIn, PlaceWindow);
        slide.Completed = () => tabsTr.SetActive(show);
    }

    void PlaceWindow(float x) => tabsTr.AnchoredPosition = tabsTr.AnchoredPosition with { X = x };

    /// <summary>Creates the buttons of all commands, each time the window opens, because commands come and go with their modules.</summary>
    void DeployCommands()
    {
        foreach (var tab in tabs.Tabs.Where(tab => tab.Name != VARIABLE_TAB)) SceneNodeEx.Destroy(tab.Content!);
        var groups = GameSystem.CommandManager.Commands.Select(command => command.Info.Group).Except(groupsWithoutTab);
        tabs.Tabs = [.. tabs.Tabs.Where(tab => tab.Name == VARIABLE_TAB), .. groups.Select(DeployCommands)];
        tabs.Select(FIRST_TAB);
    }

    Tab DeployCommands(string group)
    {
        var page = EngineObject.Instantiate(commandTabOriginal, commandTabOriginal.Transform.Parent);
        page.Name = commandTabOriginal.Name;
        var container = page.Transform.FindChildByName("Container")!;
        var commands = GameSystem.CommandManager.Commands.Select(command => command.Info);
        foreach (var command in commands.Where(command => command.Group == group && command.ArgumentNames.Count == 0))
        {
            var button = TemplatePool.Instantiate("UI/" + COMMAND_BUTTON, container, $"{COMMAND_BUTTON}_{command.Name}")!;
            EngineAssistant.SetEventName(button, command.Name);
            button.Transform.FindChildByName<Text>("Text")!.Value = command.FriendlyName;
            button.Transform.FindChildByName<Text>("Name")!.Value = command.Name;
            button.SetActive(true);
        }
        return new() { Name = group, Content = page };
    }

    [Handler(CANVAS + "/TitleMenuButton", ChoreScheme.Single)] IEnumerator Handler_TitleMenuButton(InputAssistant.Clicked msg) => ToggleWindow();
    [Handler(CANVAS + "/StageMenuButton", ChoreScheme.Single)] IEnumerator Handler_StageMenuButton(InputAssistant.Clicked msg) => ToggleWindow();
    [Handler(CANVAS + "/TownMenuButton", ChoreScheme.Single)] IEnumerator Handler_TownMenuButton(InputAssistant.Clicked msg) => ToggleWindow();
    [Handler(CANVAS + "/CloseButton", ChoreScheme.Single)] IEnumerator Handler_CloseButton(InputAssistant.Clicked msg) => ToggleWindow();

    [Handler(CANVAS + "/SelectStageButton")]
    void Handler_SelectStageButton(InputAssistant.Clicked msg) => new StageSelectionCanvasController.OpenCall().Dispatch();

    [Handler(CANVAS + "/SelectStageButtonInStage")]
    void Handler_SelectStageButtonInStage(InputAssistant.Clicked msg) => new StageSelectionCanvasController.OpenCall().Dispatch();

    /// <summary>
    /// Plays the sound of clicks on all buttons outside of dialogs, even for players, and runs the menu's commands. A button that plays the
    /// same sound itself is still heard only once.
    /// </summary>
    [Handler]
    void Handler_AnyButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        if (FilterHelper.ExtractPrefixed(msg.Filter, CANVAS + "/CommandTab/") is { Length: > 0 } line) GameSystem.CommandManager.Execute(line);
    }

    [Handler("UIOptions.ShowFps")] void Handler_ShowFps(Watcher.BoolChanged msg) => fpsText.Node.SetActive(msg.Value);
    [Handler] void Handler(Dialog.Opening msg) => SlideAway();
    [Handler] void Handler(CloseCall call) => SlideAway();
    [Handler] void Handler(AppStateModule.StateChangeEnd msg) => UpdateMenuButtons(msg.State);
}
