/*
 * Turns a condition, an engine operation or a web request into a wait whose MoveNext negates its
 * done test.
 */
namespace Quorin;

public sealed class WaitForCondition(Func<bool> condition) : WaitForEnumerator
{
    public override bool MoveNext() => !condition();
}

public sealed class WaitForAsyncOperation(AsyncOperation operation) : WaitForEnumerator
{
    public override bool MoveNext() => !operation.IsDone;
}

/// <summary>Sends the request, then waits until it has succeeded or failed.</summary>
public sealed class WaitForWebRequest : WaitForEnumerator
{
    readonly EngineWebRequest webRequest;

    public WaitForWebRequest(EngineWebRequest webRequest)
    {
        this.webRequest = webRequest;
        // Sent here rather than in MoveNext, so the request is under way before the wait is
        // yielded.
        webRequest.Send();
    }

    public override bool MoveNext() => !webRequest.IsDone;
}
