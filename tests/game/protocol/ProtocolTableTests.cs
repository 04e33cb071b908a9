/*
 * Checks the table that links message types with their ids, directions and field signatures, and
 * the comparison of two such signature lists.
 */
using System.Reflection;

namespace Varnok.Tests;

public class ProtocolTableTests
{
    readonly VarnokProtocol protocol = new();

    [Fact]
    public void Types_and_ids_find_each_other()
    {
        // GetBytes gives the lowest byte first on the usual little-endian machines.
        Assert.Equal([0x69, 0xD1, 0x43, 0xF1], BitConverter.GetBytes(protocol.ToId(typeof(StarUsedReq))));
        Assert.Equal(typeof(LoginReq), protocol.ToType(-428710538));
        Assert.Null(protocol.ToType(1));
        // An unlisted type gets the id 0 and no direction instead of an exception.
        Assert.Equal((0, MessageDirection.None), (protocol.ToId(typeof(GameDB.Reloaded)), protocol.ToDirection(typeof(GameDB.Reloaded))));
    }

    [Fact]
    public void Every_marked_message_is_in_the_table_with_its_direction()
    {
        // Going through the whole assembly catches both a marked type that the table lacks and an
        // unmarked one that it has.
        foreach (var type in typeof(VarnokProtocol).Assembly.GetTypes())
            Assert.Equal(type.GetCustomAttribute<TSEMessageAttribute>()?.Direction ?? MessageDirection.None, protocol.ToDirection(type));
    }

    [Fact]
    public void The_signatures_come_in_the_order_of_the_table()
    {
        var text = protocol.FieldSignatures();
        Assert.StartsWith("-428710538,516629524,1689688812,-702254431,", text);
        // Two numbers per type: its id and its signature.
        Assert.Equal(2 * protocol.TypeToInfo.Count, text.Split(',').Length);
        Assert.True(protocol.CheckFieldSignatures(text, out _));
    }

    /// <summary>
    /// An unknown id such as 1 is passed over. A known id with another signature is handed back as
    /// the mismatch, while malformed text fails with 0.
    /// </summary>
    [Theory]
    [InlineData("", false, 0)]
    [InlineData("1,2", true, 0)]
    [InlineData("1,2,-428710538,0", false, -428710538)]
    [InlineData("a,2", false, 0)]
    [InlineData("1,2,3", false, 0)]
    public void Signatures_are_checked_pair_by_pair(string text, bool agrees, int mismatch) =>
        Assert.Equal((agrees, mismatch), (protocol.CheckFieldSignatures(text, out var id), id));
}
