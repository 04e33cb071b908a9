namespace Quorin;

/// <summary>Channels: each drops the lines below its own level.</summary>
public partial class Logger
{
    readonly Dictionary<string, LogLevel> channelLevels = [];
    bool usePredefinedChannel;

    /// <summary>On: channels that nobody defined share the level of <see cref="BuiltInLogChannel.Undefined"/>.</summary>
    public bool UsePredefinedChannel
    {
        get => usePredefinedChannel;
        set
        {
            lock (lockObj)
            {
                usePredefinedChannel = value;
                EnsureBuiltInChannels();
            }
        }
    }

    /// <summary>A copy.</summary>
    public Dictionary<string, LogLevel> ChannelLevels
    {
        get
        {
            lock (lockObj) return new(channelLevels);
        }
    }

    /// <summary>False when it was there; its level stays.</summary>
    public bool DefineChannel(string channel)
    {
        lock (lockObj) return channelLevels.TryAdd(channel, LogLevel.Info);
    }

    public bool UndefineChannel(string channel)
    {
        lock (lockObj) return channelLevels.Remove(channel);
    }

    public LogLevel GetChannelLevel(string channel)
    {
        lock (lockObj) return channelLevels.TryGetValue(channel, out var level) ? level : LevelOfOthers;
    }

    public void SetChannelLevel(string channel, LogLevel level)
    {
        lock (lockObj)
        {
            if (usePredefinedChannel && !channelLevels.ContainsKey(channel)) throw new ArgumentException("Undefined channel name");
            channelLevels[channel] = level;
        }
    }

    public void EnsureBuiltInChannels()
    {
        lock (lockObj)
        {
            if (!usePredefinedChannel) return;
            channelLevels.TryAdd(BuiltInLogChannel.Default, LogLevel.Info);
            channelLevels.TryAdd(BuiltInLogChannel.Undefined, LogLevel.Info);
        }
    }

    /// <summary>Whether the line passes its channel. A channel is known from its first line on.</summary>
    public bool CheckChannelAndLevel(LogEntry e)
    {
        if (e.Channel.IsNullOrEmpty()) e.Channel = BuiltInLogChannel.Default;
        lock (lockObj)
        {
            if (channelLevels.TryGetValue(e.Channel, out var level)) return e.Level >= level;
            if (usePredefinedChannel) return e.Level >= LevelOfOthers;
            channelLevels.Add(e.Channel, LogLevel.Info);
            return true;
        }
    }

    LogLevel LevelOfOthers => usePredefinedChannel ? channelLevels.GetValueOrDefault(BuiltInLogChannel.Undefined) : LogLevel.Info;
}
