namespace Quorin;

/// <summary>The live channels of one thread: keeps them by name, updates them, and announces each one's coming and going.</summary>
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

    /// <summary>Filtered by the channel's name. The object is used again: keep the channel, not the message.</summary>
    public abstract class Announcement : MessageBase
    {
        public IChannel Channel = null!;
    }

    public class Registered : Announcement;
    public class Unregistered : Announcement;

    public IReadOnlyList<IChannel> AllChannels => allChannels;

    public void Initialize() => isInitialized = true;

    /// <summary>Nobody will update the channels again, so they let go of their sockets.</summary>
    public void Cleanup()
    {
        isInitialized = false;
        ApplyPending();
        var left = allChannels.OfType<IDisposable>().ToArray();
        UnregisterAll();
        foreach (var channel in left) channel.Dispose();
    }

    /// <summary>From any thread; takes effect at the next update.</summary>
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

    /// <inheritdoc cref="Register"/>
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

    /// <summary>The channels are not closed by this.</summary>
    public void UnregisterAll()
    {
        foreach (var channel in allChannels.ToArray()) Announce(unregisteredMsg, channel);
        nameToChannel.Clear();
        allChannels.Clear();
        updatingChannels.Clear();
    }

    public IChannel? Find(string name) => nameToChannel.GetValueOrDefault(name);

    /// <summary>For any thread that reads messages.</summary>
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
        // One that was refused for its name must not take the name's holder with it.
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
