/*
 * Pins the bit layout of message flags and handler words by comparing whole 32-bit values, so a
 * change that spills into a neighbouring field fails too.
 */
namespace Quorin.Tests;

/// <summary>Tests the word with a message's flags. It is sent to servers, so its bits must not change.</summary>
public class FlagWordTests
{
    sealed class Word : SuccessRequestBase;

    /// <summary>
    /// Rows hold the word before, the change and the word after. For example, request id -1 fills
    /// the low 22 bits, 0x003FFFFF, and leaves the tracker bit 0x00400000 standing.
    /// </summary>
    public static TheoryData<uint, Action<MessageCore>, uint> Changes => new()
    {
        { 0xFFFFFFFF, word => word.SetKindAndNotHandled(DispatchKind.Reply), 0xE7FFFFFF },
        { 0x80000005, word => word.SetChannelClosed(), 0x40000005 },
        { 0x00000000, word => word.FlagTrackerId = 15, 0x03C00000 },
        { 0x00400000, word => word.FlagRequestId = -1, 0x007FFFFF },
        { 0x30000000, word => word.FlagKind = DispatchKind.Request, 0x10000000 },
        { 0x7FFFFFFF, word => word.FlagSuccess = true, 0xFFFFFFFF },
    };

    [Theory]
    [MemberData(nameof(Changes), DisableDiscoveryEnumeration = true)]
    public void Changes_touch_their_own_bits_only(uint before, Action<MessageCore> change, uint after)
    {
        var word = new Word { FlagValue = (MessageCore.Flag)before };
        change(word);
        Assert.Equal(after, (uint)word.FlagValue);
    }

    [Fact]
    public void Request_ids_start_again_after_the_last() =>
        Assert.Equal((1, 0), (MessageCore.GetNextRequestId(0), MessageCore.GetNextRequestId(4194303)));

    [Fact]
    public void Handler_words_keep_priority_kind_and_scheme_apart()
    {
        Assert.Equal(0x50000BB8u, (uint)HandlerDesc.Default);
        Assert.Equal(0xD4000BB8u, (uint)HandlerDesc.From(3000, ChoreScheme.MultipleManaged, DispatchKind.Reply, once: true));
        // Priorities are clamped to the range 0 to 10000.
        Assert.Equal((10000, 0), (new HandlerAttribute(priority: 20000).Desc.Priority, new HandlerAttribute(-5).Desc.Priority));
    }
}
