/*
 * Writes the result into FlagSuccess and then calls the matching inherited dispatch method, so the
 * result is in place before anything is sent.
 */
namespace Quorin;

/// <summary>A notification that tells whether something succeeded.</summary>
public abstract class SuccessMessageBase : MessageBase
{
    public bool Success
    {
        get => FlagSuccess;
        set => FlagSuccess = value;
    }

    public bool DispatchResult(bool success, object? filter = null)
    {
        Success = success;
        return Dispatch(filter);
    }

    public void DelayedDispatchResult(bool success, float delay, object? filter = null)
    {
        // The result is written at the call, not when the delay ends, so Success already shows it
        // in the meantime.
        Success = success;
        DelayedDispatch(delay, filter);
    }

    public void DelayedDispatchResult(bool success, DateTime targetTime, object? filter = null)
    {
        Success = success;
        DelayedDispatch(targetTime, filter);
    }

    public void EnqueueDispatchResult(bool success, object? filter = null)
    {
        Success = success;
        EnqueueDispatch(filter);
    }
}
