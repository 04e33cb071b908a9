namespace Quorin;

/// <summary>A connection that carries whole packets. It belongs to the <see cref="ChannelMaster"/> of one thread.</summary>
public interface IChannel
{
    /// <summary>The name by which the channel is found; also the filter of the messages about it.</summary>
    string Name { get; }
    bool IsConnected { get; }

    /// <summary>Called with each packet that arrives. The packet is reused afterwards, so don't keep it.</summary>
    Action<Packet>? Received { get; set; }

    /// <summary>Whether <see cref="Update"/> must be called in every pass of the loop.</summary>
    bool UpdateRequired { get; }

    /// <summary>Sends a packet. If that succeeds, the packet belongs to the channel.</summary>
    bool Send(Packet packet);

    /// <param name="gracefully">Whether to tell the far end before closing.</param>
    void Close(bool gracefully);
    void Update();
}
