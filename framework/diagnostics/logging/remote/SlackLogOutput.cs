using System.Collections;

namespace Quorin;

/// <summary>Posts each log line to a channel of a chat service, first those that are still in memory.</summary>
/// <param name="userName">The name under which the lines appear; null means the device's id.</param>
public class SlackLogOutput(string hookUrl, string channel, string? userName) : RemoteLogOutput
{
    /// <summary>True while a line is being sent. Lines logged meanwhile are not sent, because each would cause another one.</summary>
    [ThreadStatic] static bool isSending;

    public string HookUrl => hookUrl;
    public string Channel => channel;
    public string UserName { get; } = userName.IsNullOrEmpty() ? Device.UniqueId : userName;

    public static SlackLogOutput Register(string hookUrl, string channel, string? userName = null)
    {
        GameSystem.RequireModule<SlackModule>(isResident: true);
        var output = new SlackLogOutput(hookUrl, channel, userName);
        foreach (var stored in GameSystem.Logger.FindOutput<StorageLogOutput>()?.Copy() ?? []) output.Queue.Enqueue(stored);
        output.Start();
        return output;
    }

    public override void Log(LogEntry entry)
    {
        if (!isSending) base.Log(entry);
    }

    protected override IEnumerator SendSome()
    {
        var entry = Queue.Dequeue();
        if (entry.Level < OutputLevel) yield break;
        isSending = true;
        var reply = WaitFor.Reply(new SlackModule.SendMessageReq { HookUrl = HookUrl, Channel = Channel, UserName = UserName, Text = Print(entry) });
        isSending = false;
        yield return reply;
    }
}
