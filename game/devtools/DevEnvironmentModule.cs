/*
 * Gathers developers' commands that act on the recorder, the log outputs and the server
 * connection, and reports their results in the log, some also as a toast. Commands that question
 * the server all pass through Ask, which needs an open connection and waits for the reply. The
 * remote log can also be switched on by the configuration when the module is registered.
 */
using System.Collections;
using Varnok.Protocol;

namespace Varnok;

/// <summary>Commands for developers around the game: the log in the chat, recordings, and the server.</summary>
public class DevEnvironmentModule : Module
{
    const string LOG_CHANNEL = "#_varnok_remotelog";

    [Injection] readonly LuskModule luskModule = null!;
    [Injection] readonly ServerModule serverModule = null!;
    [Injection] readonly AniGifModule recorder = null!;

    public override void OnRegistered()
    {
        if (GameSystem.IsConfigOn("EnableSlackLog")) EnableSlackRemoteLog();
    }

    static void Toast(string text) => NotificationModule.ShowMessage(text, interval: 2);

    static void LogAndToast(string text)
    {
        LogSystem.Info(text);
        Toast(text);
    }

    [DevCommand("AniGif", "AniGif 녹화"), KeyBind(KeyCode.F8)]
    void ToggleRecord()
    {
        // The recorder itself holds the state, so the same key starts and stops. The options are
        // built anew for each start, and changed settings count from the next recording.
        if (recorder.IsRecording)
        {
            recorder.StopRecording(AniGifOptions.OpenWhenCompleted);
            LogSystem.Info($"AniGif: Stop Recording. {recorder.RecordedTime:F1}s");
            return;
        }
        var options = AniGifOptions.For(new(Screen.Width, Screen.Height));
        if (recorder.StartRecording(options)) LogSystem.Info($"AniGif: Start Recording. {options.Size.x} x {options.Size.y}");
    }

    [DevCommand("Varnok", "슬랙 원격로그")]
    static void EnableSlackRemoteLog()
    {
        // Both the configuration and the command lead here, so an output that exists already is
        // kept instead of registering a second one. Without a configured address nothing happens.
        if (GameSystem.Logger.FindOutput<SlackLogOutput>() != null) return;
        if (RemoteLogOutput.AddressOf("SlackHookUrl") is { } address) SlackLogOutput.Register(address, LOG_CHANNEL, Device.Model);
    }

    [DevCommand("Varnok", "페이스북 연동 상태 출력")]
    static void PrintFacebookAppIdStatus() => LogAndToast("FacebookAppId = " + GameSystem.Config["FBAppId"]);

    [DevCommand("Server", "서버 연결토글")]
    void ToggleServerConnection()
    {
        // Remembered first, because opening or closing may change IsClosed before the log line
        // below is chosen.
        var opens = serverModule.IsClosed;
        if (opens) serverModule.Open();
        else serverModule.Close();
        LogSystem.Info(opens ? "서버 연결 열림" : "서버 연결 닫힘");
    }

    [DevCommand("Server", "계정 확인")] void PrintUserId() => LogAndToast($"UserId: {serverModule.UserId}, Qosn: {luskModule.Qosn}");
    [DevCommand("Server", "서버데이터 리로드(!!위험!!)")] IEnumerator ReloadServerData() => RunOnServer("reloadserverdata");
    [DevCommand("Server", "서버 유저수")] IEnumerator UserCount() => RunOnServer("usercount");

    [DevCommand("Server", "CheckOfferwal")]
    IEnumerator CheckOfferwall()
    {
        LogSystem.Info("DevEnvironmentModule.CheckOfferwall(): ");
        // There is no yield in this method, so the line above is logged as soon as it is called,
        // while the request is only sent when the returned routine runs.
        return Ask(new CheckOfferwallReq(), reply => $"{reply.Success}");
    }

    IEnumerator RunOnServer(string commandLine) => Ask(new ConsoleCommandReq { CommandLine = commandLine }, reply => reply.Output ?? "");

    /// <summary>Sends a request and logs what the reply says, even when it failed.</summary>
    IEnumerator Ask<T>(T request, Func<T, string> print) where T : SuccessRequestBase
    {
        if (!serverModule.IsOpened)
        {
            LogSystem.Error("서버와 연결되어 있지 않습니다.");
            yield break;
        }
        yield return WaitFor.Reply(request);
        // The reply is written into the request object, which is why print receives the request.
        // Success isn't tested, so print has to cope with a failed reply, as RunOnServer does by
        // turning a null output into an empty text.
        LogSystem.Info(print(request));
    }

    [Handler]
    void Handler(ServerModule.Opened msg)
    {
        if (GameSystem.IsConfigCase("Variant", "Dev")) Toast($"{I18N.GetText("desc_connected")} ({serverModule.ServerName})");
    }

    [Handler]
    void Handler(ServerModule.Closed msg)
    {
        if (GameSystem.IsConfigCase("Variant", "Dev")) Toast(I18N.GetText("desc_disconnected"));
    }
}
