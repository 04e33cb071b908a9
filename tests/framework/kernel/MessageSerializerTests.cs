/*
 * Checks that request and reply travel as different halves of one message type and that a reply
 * can be merged back into its request. The serializer gets its routines from the static methods of
 * Routine through Parse, and the message's kind decides which pair writes and reads it. Every
 * writing routine puts the flag word first, so kind and success survive in each case.
 */
namespace Quorin.Tests;

public class MessageSerializerTests
{
    readonly MessageSerializer serializer = new();

    public MessageSerializerTests() => serializer.Parse(typeof(Routine));

    sealed class Trade : SuccessRequestBase
    {
        public int Price;
        [Reply] public string Ware = "";
    }

    [Theory]
    [InlineData(DispatchKind.Request, 7, "")]
    [InlineData(DispatchKind.Reply, 0, "pear")]
    [InlineData(DispatchKind.Dispatch, 7, "pear")]
    public void The_kind_decides_which_half_travels(DispatchKind kind, int price, string ware)
    {
        var stream = new MemoryStream();
        Assert.True(serializer.SerializeProperly(new BinaryWriter(stream), new Trade { FlagKind = kind, Success = true, Price = 7, Ware = "pear" }));
        stream.Position = 0;

        var read = (Trade)serializer.DeserializeProperly(new BinaryReader(stream), typeof(Trade))!;

        Assert.Equal((kind, true, price, ware), (read.FlagKind, read.Success, read.Price, read.Ware));
        // Reading must use up exactly what was written; leftover bytes would mean that the two
        // sides chose different routines.
        Assert.Equal(stream.Length, stream.Position);
    }

    [Fact]
    public void A_reply_is_merged_into_the_request_that_was_sent()
    {
        var sent = new Trade { Price = 7 };
        serializer.MergeRequestReply(sent, new Trade { Success = true, Ware = "pear" });
        Assert.Equal((true, 7, "pear"), (sent.Success, sent.Price, sent.Ware));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(3)]
    [InlineData(6)]
    public void Data_that_ends_early_is_no_message(int length) =>
        Assert.Null(serializer.DeserializeProperly(new BinaryReader(new MemoryStream(new byte[length])), typeof(Trade)));

    static class Routine
    {
        static void Serialize(BinaryWriter w, Trade msg) { w.Write((uint)msg.FlagValue); w.Write(msg.Price); w.Write(msg.Ware); }
        static void SerializeReq(BinaryWriter w, Trade msg) { w.Write((uint)msg.FlagValue); w.Write(msg.Price); }
        static void SerializeRep(BinaryWriter w, Trade msg) { w.Write((uint)msg.FlagValue); w.Write(msg.Ware); }

        /// <summary>
        /// Initializers run in the order written, so they must follow the order in which Serialize
        /// writes.
        /// </summary>
        static MessageCore Deserialize(BinaryReader r, Trade _) => new Trade { FlagValue = Flag(r), Price = r.ReadInt32(), Ware = r.ReadString() };
        static RequestBase DeserializeReq(BinaryReader r, Trade _) => new Trade { FlagValue = Flag(r), Price = r.ReadInt32() };
        static RequestBase DeserializeRep(BinaryReader r, Trade _) => new Trade { FlagValue = Flag(r), Ware = r.ReadString() };

        /// <summary>
        /// Success lives in the flag word and comes over with it; the price stays that of the
        /// request.
        /// </summary>
        static void MergeRequestReply(Trade request, Trade reply) => (request.FlagValue, request.Ware) = (reply.FlagValue, reply.Ware);

        static MessageCore.Flag Flag(BinaryReader r) => (MessageCore.Flag)r.ReadUInt32();
    }
}
