using System.Collections;
using System.Text;

namespace Quorin;

/// <summary>Adds log lines to a spreadsheet on the web. One request carries several lines in its address.</summary>
/// <param name="id">Identifies this sender in the spreadsheet; null means the device's id.</param>
public class SheetLogOutput(string url, string? id) : RemoteLogOutput
{
    public const int LOG_PACK_MAX = 10;

    public string Url => url;
    public string Id { get; } = id.IsNullOrEmpty() ? Device.UniqueId : id;

    /// <summary>When the address of a request is longer than this many characters, no more lines are added to it.</summary>
    public int UrlEncodedThreshold { get; set; } = 1024;

    public static SheetLogOutput Register(string url, string? id = null)
    {
        var output = new SheetLogOutput(url, id);
        output.Start();
        return output;
    }

    protected override IEnumerator SendSome()
    {
        var address = new StringBuilder($"{Url}?id={Uri.EscapeDataString(Id)}");
        for (var i = 0; i < LOG_PACK_MAX && Queue.Count > 0; i++)
        {
            var entry = Queue.Dequeue();
            if (entry.Level < OutputLevel) continue;
            address.Append($"&l{i}={entry.Level}&m{i}={Uri.EscapeDataString(Print(entry))}");
            if (address.Length > UrlEncodedThreshold) break;
        }
        using var request = EngineWebRequest.Get(address.ToString());
        yield return WaitFor.WebRequest(request);
    }
}
