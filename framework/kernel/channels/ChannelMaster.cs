namespace Quorin;

/// <summary>Keeps and updates the open channels of one thread, and announces when one is added or removed.</summary>
public sealed class ChannelMaster
{
    readonly List<IChannel> allChannels = [];
    readonly List<IChannel> updatingChannels = [];
    readonly Dictionary<string, IChannel> nameToChannel = [];
    readonly Registered registeredMsg = new();
    readonly Unregistered unregisteredMsg = new();
    readonly Lock lockObj = new();
    readonly Lock tokenLockObj = new();
    readonly TokenFilterBag bag = new();
    List<IChannel> channelsToAdd = [], channelsToAddBuffer = [];
    List<IChannel> channelsToRemove = [], channelsToRemoveBuffer = [];
    volatile bool isInitialized, isModified;

    /// <summary>An announcement, with the channel's name as filter. The object is reused: keep the channel, not the message.</summary>
    public abstract class Announcement : MessageBase
    {
        public IChannel Channel = null!;
    }

    public class Registered : Announcement;
    public class Unregistered : Announcement;

    public IReadOnlyList<IChannel> AllChannels => allChannels;

    public void Initialize() => isInitialized = true;

    /// <summary>Removes and closes all channels, because nobody will update them any more.</summary>
    public void Cleanup()
    {
        isInitialized = false;
        ApplyPending();
        var left = allChannels.OfType<IDisposable>().ToArray();
        UnregisterAll();
        foreach (var channel in left) channel.Dispose();
    }

    /// <summary>Adds a channel at the next update. Any thread may call this.</summary>
    public void Register(IChannel channel)
    {
        if (!isInitialized) EngineConsole.Error("ChannelMaster.Register(): ChannelMaster not initialized.");
        else if (string.IsNullOrEmpty(channel.Name)) EngineConsole.Error("ChannelMaster.Register(): Id is null or empty: ");
        else
            lock (lockObj)
            {
                channelsToAdd.Add(channel);
                isModified = true;
            }
    }

    /// <summary>Removes a channel at the next update. Any thread may call this.</summary>
    public void Unregister(IChannel channel)
    {
        if (!isInitialized) EngineConsole.Error("ChannelMaster.Unregister(): ChannelMaster not initialized.");
        else if (!string.IsNullOrEmpty(channel.Name))
            lock (lockObj)
            {
                channelsToRemove.Add(channel);
                isModified = true;
            }
    }

    public void Update()
    {
        ApplyPending();
        for (var i = 0; i < updatingChannels.Count; i++)
        {
            var channel = updatingChannels[i];
            try
            {
                channel.Update();
            }
            catch (Exception problem)
            {
                EngineConsole.Error($"ChannelMaster.Update(): Closing {channel.Name}: {problem}");
                CloseBroken(channel);
            }
        }
    }

    /// <summary>Removes all channels without closing them.</summary>
    public void UnregisterAll()
    {
        foreach (var channel in allChannels.ToArray()) Announce(unregisteredMsg, channel);
        nameToChannel.Clear();
        allChannels.Clear();
        updatingChannels.Clear();
    }

    public IChannel? Find(string name) => nameToChannel.GetValueOrDefault(name);

    /// <summary>Creates a token with this number. Any thread may call this.</summary>
    public TokenFilter SpawnToken(int value)
    {
        lock (tokenLockObj) return bag.SpawnExplicit(value);
    }

    public void DespawnToken(TokenFilter t)
    {
        lock (tokenLockObj) bag.Despawn(t);
    }

    static void CloseBroken(IChannel channel) => Guard.Run(() => channel.Close(gracefully: false));

    void ApplyPending()
    {
        if (!isModified) return;
        lock (lockObj)
        {
            (channelsToAdd, channelsToAddBuffer) = (channelsToAddBuffer, channelsToAdd);
            (channelsToRemove, channelsToRemoveBuffer) = (channelsToRemoveBuffer, channelsToRemove);
            isModified = false;
        }
        foreach (var channel in channelsToAddBuffer) AddRegistered(channel);
        channelsToAddBuffer.Clear();
        foreach (var channel in channelsToRemoveBuffer) RemoveUnregistered(channel);
        channelsToRemoveBuffer.Clear();
    }

    void AddRegistered(IChannel channel)
    {
        if (!nameToChannel.TryAdd(channel.Name, channel))
        {
            EngineConsole.Error("ChannelMaster.AddRegistered(): Id Duplicated: " + channel.Name);
            (channel as IDisposable)?.Dispose();
            return;
        }
        allChannels.Add(channel);
        if (channel.UpdateRequired) updatingChannels.Add(channel);
        Announce(registeredMsg, channel);
    }

    void RemoveUnregistered(IChannel channel)
    {
        // A channel that was refused because its name was taken must not remove the one that has the name.
        if (Find(channel.Name) != channel)
        {
            EngineConsole.Error("ChannelMaster.RemoveUnregistered(): No such id: " + channel.Name);
            return;
        }
        nameToChannel.Remove(channel.Name);
        allChannels.Remove(channel);
        updatingChannels.Remove(channel);
        Announce(unregisteredMsg, channel);
    }

    static void Announce(Announcement msg, IChannel channel)
    {
        msg.Channel = channel;
        Cord.Dispatch(msg, channel.Name);
        msg.Channel = null!;
    }
}
