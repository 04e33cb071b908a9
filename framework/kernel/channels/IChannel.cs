namespace Quorin;

/// <summary>A link that carries whole packets. It lives in the <see cref="ChannelMaster"/> of one thread.</summary>
public interface IChannel
{
    /// <summary>The channel's key in its registry, and the filter of the messages about it.</summary>
    string Name { get; }
    bool IsConnected { get; }

    /// <summary>Called with each packet that arrives; the packet goes back to the pool afterwards.</summary>
    Action<Packet>? Received { get; set; }

    /// <summary>The registry must call <see cref="Update"/> in every loop.</summary>
    bool UpdateRequired { get; }

    /// <summary>On success the channel owns the packet.</summary>
    bool Send(Packet packet);

    /// <param name="gracefully">The far end is told first.</param>
    void Close(bool gracefully);
    void Update();
}
