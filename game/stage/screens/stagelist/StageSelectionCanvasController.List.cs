/*
 * Lets developers browse the stages by group and start one, either as a normal stage or as a
 * series of automatic runs. Setup spawns the canvas when it is missing, at registration with
 * preloading or else at an OpenCall, and starts LoadStages, which groups the ids and then fills
 * the list through BuildList. Both routines go through Build, which lets one run at a time with
 * the input blocked. A click on a row reaches Select, which remembers the stage for the play
 * button, and OpenStageDev starts it. The lists and the selector can only be used while canvasTr
 * is set.
 */
using System.Collections;

namespace Varnok;

// The part with the developers' list of all stages, which starts a stage or lets the tester play it.
public partial class StageSelectionCanvasController
{
    const string CANVAS = "StageSelectionCanvas", RECENT_STAGE_IDS = "RecentStageIds", ALL_GROUPS = "ALL";
    const int MAX_RECENT_STAGE_COUNT = 3, DEFAULT_PLAY_COUNT = 100;

    /// <summary>The seconds that building the list may take in each frame.</summary>
    const float MAX_PROCESS_TIME = 1f / 30;

    /// <summary>The ids of all stages that can be played, by group, in the order of the table.</summary>
    readonly Dictionary<string, List<string>> allStageIds = [];

    [Managed] Chore? buildingChore;
    RectTransform? canvasTr;
    ListViewStageSelection recentStageList = null!, stageList = null!;
    Dropdown groupSelector = null!;
    string selectedStage = "";
    bool isAutoPlay;

    public class OpenCall : MessageBase;

    /// <summary>The ids of the stages that were last opened from the list, newest first.</summary>
    public static List<string> RecentStageIds => [.. Preferences.Get(RECENT_STAGE_IDS).Split('/').Where(IsValidStage)];

    static bool IsForDevelopers => GameSystem.CommandManager.IsEnabled;
    static bool IsStageListPreloading => GameSystem.IsConfigOn("StageListPreloading");

    public override void OnRegistered()
    {
        if (IsForDevelopers && IsStageListPreloading) Setup();
    }

    public override void OnUnregistering()
    {
        if (!canvasTr) return;
        recentStageList.Selected -= Select;
        stageList.Selected -= Select;
        groupSelector.Changed -= ShowGroup;
        TemplatePool.Despawn(canvasTr);
        canvasTr = null;
    }

    public void OpenStageDev(string stageId, bool withClose)
    {
        if (!IsValidStage(stageId))
        {
            LogSystem.Warning("Cannot find stage, stageId: " + stageId);
            return;
        }
        // Puts the stage first and drops its older entry: with A/B/D saved, opening B stores
        // B/A/D, and opening C stores C/A/B.
        Preferences.Set(RECENT_STAGE_IDS, string.Join('/', RecentStageIds.Prepend(stageId).Distinct().Take(MAX_RECENT_STAGE_COUNT)));
        Preferences.Save();
        // This method can be called without the canvas ever being opened, and then there is no
        // list to fill.
        if (canvasTr) ShowRecent();
        if (isAutoPlay)
        {
            // An empty, unreadable or overflowing text and numbers below 1 all give 100 runs.
            var count = int.TryParse(Find<InputField>("AutoPlayInputField").Text, out var typed) && typed > 0 ? typed : DEFAULT_PLAY_COUNT;
            var stage = new ScouterStage(GameDB.StageTable.Find(stageId)!.File, IsId: false, $"{DifficultyOptions.Tier}");
            GameSystem.FindModule<Scouter>()!.Setup(new PlainRun([stage], count));
        }
        else new AppStateModule.StartStageCall { PlayInfo = StagePlayInfo.CreateWithId(stageId) }.Dispatch();
        if (withClose) Close();
    }

    public void Close()
    {
        if (canvasTr) canvasTr.SetActive(false);
    }

    T Find<T>(string name) where T : Component => canvasTr!.FindBelow(name)!.GetComponent<T>()!;

    void Setup()
    {
        canvasTr = (RectTransform)TemplatePool.Spawn("UI/StageSelectionCanvas", "UIRoot", CANVAS)!.Transform;
        canvasTr.SetActive(false);

        // The template was made without a canvas above it, and therefore has the size of the window.
        canvasTr.LocalScale = Vector3.One;
        canvasTr.AnchorMin = canvasTr.OffsetMin = canvasTr.OffsetMax = Vector2.Zero;
        canvasTr.AnchorMax = Vector2.One;
        recentStageList = Find<ListViewStageSelection>("RecentStageList");
        stageList = Find<ListViewStageSelection>("AllStageList");
        groupSelector = Find<Dropdown>("GroupSelector");
        ShowRecent();
        PaintAutoPlayButton();
        recentStageList.Selected += Select;
        stageList.Selected += Select;
        groupSelector.Changed += ShowGroup;
        // Comes last, since the routine works with the list and the selector found above.
        Build(LoadStages());
    }

    void ShowRecent()
    {
        recentStageList.Clear();
        // Of gives null for a stage whose file can't be read, and OfType leaves these out.
        recentStageList.Data.AddRange(RecentStageIds.Select(ListViewStageSelectionDescription.Of).OfType<ListViewStageSelectionDescription>());
    }

    void ShowGroup(int index) => Build(BuildList(groupSelector.Options[index].Text));

    /// <summary>Runs a routine that fills the list, and blocks the input until it ends. Cancels the previous routine.</summary>
    void Build(IEnumerator routine)
    {
        // Both routines clear and fill the same list, so the old one has to stop before the next
        // starts.
        buildingChore?.Cancel();
        buildingChore = Chore.Create(routine);
        // Set before Execute, so that the input is released even if the routine ends at once.
        buildingChore.OnFinished = _ => InputBlockModule.Allow(applyInstantly: true);
        buildingChore.Execute();
    }

    IEnumerator LoadStages()
    {
        InputBlockModule.BlockWaiting("스테이지 정보를 읽고 있습니다...");
        allStageIds.Clear();
        yield return OverFrames(GameDB.StageTable.Rows, row =>
        {
            // Leaves only this row out, as the return ends the call for one item.
            if (!IsValidStage(row.Id)) return;
            if (!allStageIds.TryGetValue(row.Group, out var ids)) allStageIds[row.Group] = ids = [];
            ids.Add(row.Id);
        });
        groupSelector.Options = [.. allStageIds.Keys.Prepend(ALL_GROUPS).Select(group => new DropdownOption { Text = group })];
        // A Changed event here would lead through ShowGroup to Build, which would cancel this
        // routine before it builds the list.
        groupSelector.SetQuietly(0);
        yield return BuildList(ALL_GROUPS);
    }

    /// <summary>Fills the list over several frames, because each row reads the file of its stage.</summary>
    IEnumerator BuildList(string group)
    {
        InputBlockModule.BlockWaiting("스테이지 리스트를 만들고 있습니다...");
        stageList.Clear();
        // With all groups, the stages come group by group, so those of one group stay together
        // even if the table mixes them.
        yield return OverFrames(group == ALL_GROUPS ? allStageIds.Values.SelectMany(ids => ids) : allStageIds[group], id =>
        {
            if (ListViewStageSelectionDescription.Of(id) is { } description) stageList.Data.Add(description);
        });
    }

    /// <summary>Does the work for each item, and continues in the next frame when the time for this one is used up.</summary>
    static IEnumerator OverFrames<T>(IEnumerable<T> items, Action<T> work)
    {
        var frameBegin = Time.SinceStartup;
        foreach (var item in items)
        {
            work(item);
            // The time is checked after the work, so each turn does at least one item: with 10 ms
            // each, the fourth passes the limit of 33 ms and the rest waits. With preloading there
            // is no pause at all.
            if (IsStageListPreloading || Time.SinceStartup - frameBegin < MAX_PROCESS_TIME) continue;
            yield return WaitFor.Update();
            frameBegin = Time.SinceStartup;
        }
    }

    /// <summary>
    /// Exactly one list shows the mark: the other gets null, even when it has a row for the same
    /// stage.
    /// </summary>
    void Select(ListViewStageSelection list, string stageId)
    {
        selectedStage = stageId;
        recentStageList.Mark(list == recentStageList ? stageId : null);
        stageList.Mark(list == stageList ? stageId : null);
    }

    void PaintAutoPlayButton()
    {
        var button = Find<Image>("AutoPlayButton");
        button.Color = isAutoPlay ? new Color(1, 0.4f, 0.4f) : Color.White;
        TextExForLocalize.SetText(button.Transform.FindBelow("Text")!.GetComponent<Text>()!, isAutoPlay ? "자동 사냥 ON" : "자동 사냥 OFF");
    }

    [DevCommand("Varnok", "스테이지 선택")]
    void SelectStage() => new OpenCall().Dispatch();

    [DevCommand("Varnok Progress", "스테이지 진척도 변경하기")]
    void ChangeStageProgress() => Chore.Execute(ChangeProgress);

    static IEnumerator ChangeProgress()
    {
        var dialog = InputDialog.Show("Stage Level Progress", "변경할 스테이지 입력", "확인", "취소", DialogOptions.AutoClose);
        yield return dialog.WaitForClose();

        // The number after the last stage means that the player has won them all.
        var limit = GameSystem.FindModule<StageProgressModule>()!.MainStageNumberLimit;
        // With a limit of 100, the numbers 1 to 101 pass. Cancelling, other text or a number
        // outside ends the routine before a request is sent.
        if (!dialog.IsConfirmed || !int.TryParse(dialog.Input, out var number) || number < 1 || number > limit + 1) yield break;
        var request = new ServerDevModule.DevSetStageReq { StageNumber = number };
        yield return WaitFor.Reply(request);
        if (request.Success) new PlayStageMenu.CurrentStageUpdated().Dispatch();
        else LogSystem.Error("서버와의 연결에 실패하였습니다.");
    }

    [Handler]
    void Handler(OpenCall call)
    {
        // Checked here rather than in the command, and before Setup, so that an OpenCall from
        // elsewhere doesn't build the canvas for other players.
        if (!IsForDevelopers) return;
        if (!canvasTr) Setup();
        canvasTr!.SetActive(true);
        new DebugMenuCanvasController.CloseCall().Dispatch();
    }

    [Handler(CANVAS + "/CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        Close();
    }

    [Handler(CANVAS + "/PlayButton")]
    void Handler_PlayButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // The text is empty until a row in one of the lists has been clicked.
        if (selectedStage.Length > 0) OpenStageDev(selectedStage, withClose: true);
    }

    [Handler(CANVAS + "/AutoPlayButton")]
    void Handler_AutoPlayButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        isAutoPlay = !isAutoPlay;
        PaintAutoPlayButton();
    }
}
