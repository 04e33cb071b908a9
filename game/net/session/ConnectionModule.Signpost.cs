using System.Collections;

namespace Varnok;

/// <summary>A build that waits for its store's review is led to a server of its own by a file on the web.</summary>
public partial class ConnectionModule
{
    const int SIGNPOST_TRIES = 2, SIGNPOST_TIMEOUT = 10;

    bool isServerResolved;

    static bool HasSignpost => EnginePlatform.IsIOS && GameSystem.IsConfigCase("Variant", "Live");

    /// <summary>Takes "ServerName" from the signpost; when that cannot be read, the configured name stays.</summary>
    public static IEnumerator ResolveServerChore()
    {
        for (var i = 0; i < SIGNPOST_TRIES; i++)
        {
            using var request = EngineWebRequest.Get(EnginePath.WebCombine(AppKey.ServerSignPostUrl, GameSystem.Config["Version"] + ".txt"));
            request.TimeoutSeconds = SIGNPOST_TIMEOUT;
            request.Send();
            while (!request.IsDone) yield return null;
            if (request.IsSuccess() && request.Text.Length > 0)
            {
                GameSystem.Config.Set("ServerName", request.Text);
                yield break;
            }
            yield return WaitFor.Seconds(1);
        }
    }
}
