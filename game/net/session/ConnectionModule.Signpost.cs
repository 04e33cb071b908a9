using System.Collections;

namespace Varnok;

// The part of the module that finds the server of a build under a store's review, by a file on the web.
public partial class ConnectionModule
{
    const int SIGNPOST_TRIES = 2, SIGNPOST_TIMEOUT = 10;

    bool isServerResolved;

    static bool HasSignpost => EnginePlatform.IsIOS && GameSystem.IsConfigCase("Variant", "Live");

    /// <summary>Sets "ServerName" from the file on the web. The configured name stays when the file can't be read.</summary>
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
