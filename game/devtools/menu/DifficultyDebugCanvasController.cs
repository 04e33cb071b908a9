/*
 * Keeps one line of text about the tutorial switch, the difficulty and the count of tries, hidden
 * until the Toggle command shows it. UpdateText rebuilds the whole line from the running
 * controller and the storage, after each command and on the messages handled at the end, even
 * while the canvas is hidden. Both commands that change a number go through AskForNumber, which
 * stores it, saves and then redraws.
 */
using System.Collections;

namespace Varnok;

/// <summary>Shows developers in one line how difficult the game is at the moment, and has commands that change it.</summary>
public class DifficultyDebugCanvasController : Module
{
    const int AFTER_THE_OTHERS = 4000;

    [SceneObject("UIRoot/DifficultyDebugCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("UIRoot/DifficultyDebugCanvas/Text")] readonly Text text = null!;

    public override void OnRegistered()
    {
        canvasTr.SetActive(false);
        UpdateText();
    }

    public override void OnUnregistering()
    {
        // The canvas may already be destroyed when the module goes, hence the test.
        if (canvasTr) canvasTr.SetActive(false);
    }

    void UpdateText()
    {
        // Without a running controller the stored level stands in for the live one: a stored 3
        // shows as "3/3", but as "2/3" while a controller runs at level 2.
        var live = EntitySystem.Get<DifficultyController>();
        var stored = BasicStorage.DifficultyLevel;
        var name = live?.DifficultyName ?? DifficultyController.GetDifficultyName(stored);
        var tutorial = TutorialOptions.IsTutorialOn ? "ON" : "OFF";
        text.Value = $"튜토리얼={tutorial} 난이도 {name} ({live?.DifficultyLevel ?? stored}/{stored} 유효실패또는포기횟수={BasicStorage.LevelTryCount})";
    }

    [DevCommand("Varnok", "Difficulty 표시 토글")]
    void Toggle()
    {
        canvasTr.SetActive(!canvasTr.Node.ActiveSelf);
        UpdateText();
    }

    [DevCommand("Varnok", "Difficulty 레벨 변경하기")]
    IEnumerator ChangeLevel() => AskForNumber("Difficulty Level", "변경할 레벨 입력", BasicStorage.DifficultyLevel, level =>
    {
        BasicStorage.DifficultyLevel = level;
        // The new level is stored first, so that it is in place when the running controller is set
        // up again. A controller that isn't initialized is left alone.
        if (EntitySystem.Get<DifficultyController>() is { IsInitialized: true } live) live.Setup();
    });

    [DevCommand("Varnok", "Difficulty 실패 횟수 변경")]
    IEnumerator ChangeFailOrGiveUp() =>
        AskForNumber("누적 실패/포기 횟수", "변경할 실패 또는 포기 횟수 입력", BasicStorage.LevelTryCount, count => BasicStorage.LevelTryCount = count);

    IEnumerator AskForNumber(string title, string question, int current, Action<int> store) => DevQuestion.Ask(title, question, input =>
    {
        // Input such as "2.5" or an empty text ends here with a log entry, and nothing is stored
        // or saved.
        if (!int.TryParse(input, out var number))
        {
            LogSystem.Error($"{title}: '{input}' is no whole number.");
            return;
        }
        store(number);
        StorageModule.Save<BasicStorage>();
        UpdateText();
    }, $"{current}");

    [Handler] void Handler(StageDomain.Initialized msg) => UpdateText();
    [Handler(AFTER_THE_OTHERS)] void Handler(Stage.Finished msg) => UpdateText();
    [Handler] void Handler(DifficultyController.Changed msg) => UpdateText();
    [Handler("TutorialOptions.IsTutorialOn")] void Handler(Watcher.BoolChanged msg) => UpdateText();
}
