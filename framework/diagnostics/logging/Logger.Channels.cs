namespace Quorin;

// Manages channels: named groups of lines, each with its own lowest level.
public partial class Logger
{
    readonly Dictionary<string, LogLevel> channelLevels = [];
    bool usePredefinedChannel;

    /// <summary>Whether all channels that nobody has defined share the level of <see cref="BuiltInLogChannel.Undefined"/>.</summary>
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

    /// <summary>A copy of the lowest levels, by channel.</summary>
    public Dictionary<string, LogLevel> ChannelLevels
    {
        get
        {
            lock (lockObj) return new(channelLevels);
        }
    }

    /// <summary>Defines a channel. False when it exists already, and then its level stays.</summary>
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

    /// <summary>Whether a line reaches the level of its channel. An unknown channel is added, unless only defined ones are used.</summary>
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
