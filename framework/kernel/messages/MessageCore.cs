namespace Quorin;

/// <summary>Base of all messages, with the flags and the filter of their last dispatch. Messages are plain data.</summary>
public abstract class MessageCore
{
    public const int TRACKER_ID_COUNT = 16;

    const int KIND_SHIFT = 28;
    const int TRACKER_ID_SHIFT = 22;

    [RequestReply] public Flag FlagValue;

    /// <summary>The filter that this message was last sent with.</summary>
    public object? Filter;

    /// <summary>The flags of a message. They are sent to the game server, so don't change the layout.</summary>
    [Flags]
    public enum Flag : uint
    {
        Success = 0x80000000,

        /// <summary>The request has failed because its connection was closed, so the reply does not come from the far end.</summary>
        ChannelClosed = 0x40000000,
        DispatchKindMask = 0x30000000,

        /// <summary>The last dispatch found a handler of its kind.</summary>
        Handled = 0x08000000,
        Reserved = 0x04000000,
        TrackerIdMask = 0x03C00000,
        RequestIdMask = 0x003FFFFF,
    }

    public static Dispatcher Dispatcher => FrameworkOption.CordAwareDispatch ? Cord.GetCurrentDispatcher() : GameSystem.Dispatcher;
    public static DelayedMessageQueue DelayedQueue => FrameworkOption.CordAwareDispatch ? Cord.GetCurrentDelayedQueue() : GameSystem.DelayedMessageQueue;
    public static MessageBridgeQueue Queue => FrameworkOption.CordAwareDispatch ? Cord.GetCurrentQueue() : GameSystem.Queue;

    public bool FlagSuccess
    {
        get => GetFlag(Flag.Success);
        set => SetFlag(Flag.Success, value);
    }

    public bool ChannelClosed
    {
        get => GetFlag(Flag.ChannelClosed);
        set => SetFlag(Flag.ChannelClosed, value);
    }

    public bool FlagHandled
    {
        get => GetFlag(Flag.Handled);
        set => SetFlag(Flag.Handled, value);
    }

    public DispatchKind FlagKind
    {
        get => ExtractFlagKind((uint)FlagValue);
        set => FlagValue = (FlagValue & ~Flag.DispatchKindMask) | (Flag)((uint)value << KIND_SHIFT);
    }

    public int FlagTrackerId
    {
        get => (int)((uint)(FlagValue & Flag.TrackerIdMask) >> TRACKER_ID_SHIFT);
        set => FlagValue = (FlagValue & ~Flag.TrackerIdMask) | ((Flag)((uint)value << TRACKER_ID_SHIFT) & Flag.TrackerIdMask);
    }

    public int FlagRequestId
    {
        get => (int)(FlagValue & Flag.RequestIdMask);
        set => FlagValue = (FlagValue & ~Flag.RequestIdMask) | ((Flag)value & Flag.RequestIdMask);
    }

    public static int GetNextRequestId(int id) => (id + 1) & (int)Flag.RequestIdMask;

    public static DispatchKind ExtractFlagKind(uint flag) => (DispatchKind)((flag >> KIND_SHIFT) & 3);

    /// <summary>Whether any bit of <paramref name="flag"/> is set.</summary>
    public bool GetFlag(Flag flag) => (FlagValue & flag) != 0;

    public void SetFlag(Flag flag, bool on) => FlagValue = on ? FlagValue | flag : FlagValue & ~flag;

    public void SetKindAndNotHandled(DispatchKind kind) =>
        FlagValue = (FlagValue & ~(Flag.DispatchKindMask | Flag.Handled)) | (Flag)((uint)kind << KIND_SHIFT);

    /// <summary>Marks a request as failed because its connection was closed. To be called before replying to it.</summary>
    public void SetChannelClosed() => FlagValue = (FlagValue & ~Flag.Success) | Flag.ChannelClosed;
}
