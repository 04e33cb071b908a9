/*
 * Handles a send request by building a small JSON text, posting it as the form field "payload" and
 * replying with success or failure. The sender may be waiting for that reply, so both ways out of
 * the handler give one.
 */
using System.Collections;
using System.Text;

namespace Quorin;

/// <summary>Posts texts to a channel of a chat service.</summary>
public class SlackModule : Module
{
    public class SendMessageReq : SuccessRequestBase
    {
        public string HookUrl = "";
        public string Text = "";
        public string Channel = "";
        public string UserName = "";
        public string Icon = "";

        /// <summary>The answer of the service, or the reason for the failure.</summary>
        public string Result = "";
    }

    [RequestHandler]
    IEnumerator Handler(SendMessageReq req)
    {
        // HookUrl is tested first, so when both are empty only HookUrl is reported.
        var missing = req.HookUrl.IsNullOrEmpty() ? nameof(req.HookUrl) : req.Text.IsNullOrEmpty() ? nameof(req.Text) : null;
        if (missing != null)
        {
            EngineConsole.Error($"SlackModule.Handler(): {missing} is empty.");
            req.ReplyResult(false);
            yield break;
        }
        using var post = EngineWebRequest.PostForm(req.HookUrl, new Dictionary<string, string> { ["payload"] = MakePayload(req) });
        yield return WaitFor.WebRequest(post);
        // Result has to be set before the reply, which tells the sender that the request is done.
        req.Result = post.IsSuccess() ? post.Text : post.Error;
        req.ReplyResult(post.IsSuccess());
    }

    public static string MakePayload(SendMessageReq req)
    {
        var payload = new StringBuilder("{\n");
        if (!req.Channel.IsNullOrEmpty()) AddLine("channel", req.Channel, ",");
        if (!req.UserName.IsNullOrEmpty()) AddLine("username", req.UserName, ",");
        if (!req.Icon.IsNullOrEmpty()) AddLine("icon_emoji", req.Icon, ",");
        // The text comes last and without a comma, since JSON allows none after the final member.
        // Channel "dev" and text "hi" give a "channel" line ending in a comma, then the "text"
        // line.
        AddLine("text", req.Text, "");
        return payload.Append("}\n").ToString();

        void AddLine(string key, string value, string end) => payload.Append($"  \"{key}\": \"{JsonUtilityEx.Escape(value, false)}\"{end}\n");
    }
}
