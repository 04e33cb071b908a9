/*
 * Writes the result into FlagSuccess before calling the matching inherited reply method, so the
 * reply finds it in place.
 */
namespace Quorin;

/// <summary>A request whose reply tells whether it succeeded.</summary>
public abstract class SuccessRequestBase : RequestBase
{
    public bool Success
    {
        get => FlagSuccess;
        set => FlagSuccess = value;
    }

    /// <summary>
    /// False while the request is unhandled, although Success may be false then, too; a failure
    /// counts only once FlagHandled is set.
    /// </summary>
    public bool IsHandledButFailed => FlagHandled && !Success;

    public bool ReplyResult(bool success)
    {
        Success = success;
        return Reply();
    }

    public void DelayedReplyResult(bool success, float delay)
    {
        Success = success;
        DelayedReply(delay);
    }

    public void DelayedReplyResult(bool success, DateTime targetTime)
    {
        Success = success;
        DelayedReply(targetTime);
    }

    public void EnqueueReplyResult(bool success)
    {
        Success = success;
        EnqueueReply();
    }
}
