using System.Collections;

namespace Varnok;

/// <summary>The credits, with a player for all songs of the game. The settings open them, and the town is silent meanwhile.</summary>
public partial class BGMPlayerCanvasController : Module
{
    const string CANVAS = "UIRoot/BGMPlayerCanvas";
    const string BGM_PLAYLIST_NAME = "TessalyOST";
    const string CREDIT_SOUNDS = "CreditSoundGroups";
    const float RECORD_DEGREES_A_SECOND = 90;

    [SceneObject(CANVAS)] readonly RectTransform canvasTr = null!;
    [SceneObject(CANVAS + "/BGMController/SongTitleText")] readonly Text songTitleText = null!;
    [SceneObject(CANVAS + "/BGMController/Record")] readonly RectTransform recordTr = null!;
    [Injection] readonly TownModule townModule = null!;

    readonly List<string> bgmSongNames = [];

    /// <summary>The song that was played last, with which the player opens again as long as the town exists.</summary>
    string lastplayedSongName = "";

    /// <summary>The settings from before this screen opened, which are restored when it closes; null while it is closed.</summary>
    (bool AutoAdvance, int SleepTimeout)? original;

    /// <summary>True from when the screen is shown until it begins to close.</summary>
    bool isStable;

    public class ShowCall : MessageBase;

    public bool IsClosable() => canvasTr.Node.ActiveSelf && isStable;

    public void ChangeSong(string songName)
    {
        if (bgmSongNames.Contains(songName)) SoundModule.PlayBGMClip(songName);
    }

    public override void OnRegistered() => canvasTr.SetActive(false);

    /// <summary>Restores the settings when the town is left with the player open. The town's sounds are unloaded elsewhere.</summary>
    public override void OnUnregistering() => PutAway();

    public override void Update()
    {
        if (!canvasTr.Node.ActiveSelf) return;
        RollCredits();
        if (!SoundModule.IsBGMMute) recordTr.Rotate(Vector3.UnitZ, -RECORD_DEGREES_A_SECOND * Time.UnscaledDelta);
    }

    IEnumerator Show()
    {
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: true);
        original = (SoundModule.GetCurrentPlaylistAutoAdvance(), Screen.SleepTimeout);
        Screen.SleepTimeout = Screen.NeverSleep;
        SoundModule.UnloadBundleSounds(AppStateModule.TOWN_SOUNDS);
        yield return SoundModule.LoadBundleSounds(CREDIT_SOUNDS);
        GC.Collect();
        SetupAndStartBGMController();
        canvasTr.SetActive(true);
        // Before anything that could fail, or the player could never be closed. Until the curtain opens, nobody can click.
        isStable = true;
        SetupCreditMemberView();
        yield return WaitFor.Update();
        yield return TransitionManager.TransitionOffWithWaiting();
    }

    IEnumerator Hide()
    {
        if (!IsClosable()) yield break;
        isStable = false;
        // Even if the curtain fails, which hides the change: nobody could close this screen again.
        yield return AtEnd.GoOn(PutAway);
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: true);
        PutAway();
        yield return SoundModule.LoadBundleSounds(AppStateModule.TOWN_SOUNDS);
        Resources.UnloadUnused();
        GC.Collect();
        if (townModule.GetCurrentBGM() is var music and not TownModule.TOWN_BGM_PREFIX) SoundModule.PlayBGM(music);
        yield return WaitFor.Update();
        TransitionManager.TransitionOff();
    }

    void PutAway()
    {
        canvasTr.SetActive(false);
        TemplatePool.DespawnAll(creditMemberViews);
        if (original is not { } before) return;
        original = null;
        SoundModule.RemoveSongChangeEventHandler(OnSongChanged);
        SoundModule.SetCurrentPlaylistAutoAdvance(before.AutoAdvance);
        Screen.SleepTimeout = before.SleepTimeout;
        SoundModule.UnloadBundleSounds(CREDIT_SOUNDS);
    }

    void SetupAndStartBGMController()
    {
        SoundModule.RemoveSongChangeEventHandler(OnSongChanged);
        SoundModule.AddSongChangeEventHandler(OnSongChanged);
        SoundModule.SetCurrentPlaylistAutoAdvance(true);
        songTitleText.Value = "";
        if (lastplayedSongName == "") SoundModule.PlayBGM(BGM_PLAYLIST_NAME);
        else SoundModule.PlayBGM(BGM_PLAYLIST_NAME, lastplayedSongName);
        bgmSongNames.Clear();
        bgmSongNames.AddRange(SoundModule.GetCurrentPlaylist()?.Songs.Select(song => song.Name) ?? []);
    }

    void OnSongChanged(string clipName, Song song)
    {
        lastplayedSongName = song.Name;
        TextExForLocalize.SetText(songTitleText, song.Name);
    }

    void Skip(int step, string button)
    {
        var index = bgmSongNames.IndexOf(lastplayedSongName);
        if (index >= 0)
        {
            ChangeSong(bgmSongNames[(index + step + bgmSongNames.Count) % bgmSongNames.Count]);
            return;
        }
        EngineConsole.Warning($"초기화 전에 {button}이 사용되었습니다.");
        SetupAndStartBGMController();
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(ShowCall call)
    {
        if (!canvasTr.Node.ActiveSelf) yield return Show();
    }

    [Handler("BGMPlayerCanvas/CloseButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_CloseButton(InputAssistant.Clicked msg) => Hide();

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(BackKeyModule.CloseBGMPlayerCall call) => Hide();

    [Handler("BGMPlayerCanvas/PrevButton")]
    void Handler_PrevButton(InputAssistant.Clicked msg) => Skip(step: -1, "PrevButton");

    [Handler("BGMPlayerCanvas/NextButton")]
    void Handler_NextButton(InputAssistant.Clicked msg) => Skip(step: 1, "NextButton");
}
