namespace Quorin;

/// <summary>Like <see cref="DefaultLogFormatter"/>, but with milliseconds, and with channels in a column of fixed width.</summary>
public class FixedWidthLogFormatter : DefaultLogFormatter
{
    readonly Dictionary<string, string> channelToFixed = [];
    int channelPrintWidth = 12;

    public FixedWidthLogFormatter() => ResetChannelString();

    public int ChannelPrintWidth
    {
        get => channelPrintWidth;
        set
        {
            channelPrintWidth = value;
            ResetChannelString();
        }
    }

    protected override string TimePattern => "hh:mm:ss:fff";

    public void ResetChannelString()
    {
        channelToFixed.Clear();
        channelToFixed.Add(BuiltInLogChannel.Default, ToFixedWidth(""));
    }

    public string ToFixedWidth(string name) => name.Truncate(channelPrintWidth).PadRight(channelPrintWidth);

    protected override string ToPrinted(string channel)
    {
        if (!channelToFixed.TryGetValue(channel, out var text)) channelToFixed.Add(channel, text = ToFixedWidth(channel));
        return text;
    }
}
