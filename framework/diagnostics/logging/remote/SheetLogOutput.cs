using System.Collections;
using System.Text;

namespace Quorin;

/// <summary>Appends lines to a spreadsheet, several in the query of one request.</summary>
/// <param name="id">Tells the senders apart; none for the device's own.</param>
public class SheetLogOutput(string url, string? id) : RemoteLogOutput
{
    public const int LOG_PACK_MAX = 10;

    public string Url => url;
    public string Id { get; } = id.IsNullOrEmpty() ? Device.UniqueId : id;

    /// <summary>An address that has grown longer takes no more lines.</summary>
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
