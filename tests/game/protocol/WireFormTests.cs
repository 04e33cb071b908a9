/*
 * Fixes the byte form of messages and the reader's behaviour on bad input. The first tests compare
 * short messages with handwritten hex, in the request, reply and whole forms. Later ones go
 * through all types of the table with the filled samples: their digests must match a stored list,
 * request and reply must merge into the whole, and each shortened copy must be refused. Direct
 * calls of the routines throw on bad data, while DeserializeProperly returns null.
 */
using System.Security.Cryptography;
using static Varnok.Protocol.VarnokSerializeRoutine;
using static Varnok.Tests.Samples;

namespace Varnok.Tests;

public class WireFormTests
{
    /// <summary>
    /// Four bytes of flags and a zero for a missing filter; the spaces are only for the eye.
    /// </summary>
    const string HEAD = "00000000 00";
    /// <summary>
    /// The ticks 0x102 with the lowest byte first; the 40 at the end is the bit that marks the time
    /// as UTC.
    /// </summary>
    const string UTC = "0201000000000040";

    static readonly DateTime utc = new(0x102, DateTimeKind.Utc);

    [Fact]
    public void The_header_is_the_flag_word_and_a_filter_that_is_text()
    {
        // After the flags come 01 for a filter that is present, its length 3 and the letters.
        AssertRequest("05000010 01 03616263", new SyncReqV3 { FlagValue = (MessageCore.Flag)0x10000005, Filter = "abc" });
        // A filter that is not a string is written as if there were none.
        AssertRequest(HEAD, new SyncReqV3 { Filter = 5 });
        Assert.Equal("abc", DeserializeReq<SyncReqV3>(Reader(Hex("05000010 01 03616263"))).Filter);
    }

    [Fact]
    public void A_report_begins_with_id_and_time_on_its_way_out_and_ends_with_them_when_whole()
    {
        // The request carries id, time and the stars used, the reply only the total of 9. The
        // whole form has both numbers first, then id and time.
        var report = new StarUsedReq { PostReportId = 7, TimestampUtc = utc, UsedStarCount = 3, TotalStarCount = 9 };
        AssertRequest($"{HEAD} 0700000000000000 {UTC} 03000000", report);
        Assert.Equal(Hex($"{HEAD} 09000000"), Bytes(writer => SerializeRep(writer, report)));
        AssertWhole($"{HEAD} 03000000 09000000 0700000000000000 {UTC}", report);
    }

    [Fact]
    public void Values_have_their_forms()
    {
        // A plain text has only its length in front. A list in a request has a presence byte
        // before the count, so null is 00 and an empty list is 01 00.
        AssertWhole($"{HEAD} 02 6869", new Echo { Text = "hi" });
        AssertWhole($"{HEAD} 00", new Echo());
        AssertRequest($"{HEAD} 0C00000000000000 {UTC} 00", new ItemUsedReq { PostReportId = 12, TimestampUtc = utc });
        AssertRequest($"{HEAD} 01 00", new TakeMailsReq { MailIds = [] });
        AssertRequest($"{HEAD} 0C000000", new PurchaseReq { Kind = PurchaseKind.BatteryFull });
        // A clock time lacks the UTC mark, hence 00 as the last byte where UTC has 40.
        AssertRequest($"{HEAD} 0201000000000000", new FirstDailyRewardReq { LocalTime = utc.ToClockTime() });
        AssertRequest($"{HEAD} 00", new UploadStashSolidReq());
        // Present, two entries, then for each a four-byte type and two texts of one letter; the
        // total price follows the list.
        AssertRequest($"{HEAD} 01 02 01000000 0161 0162 02000000 0163 0164 05000000", new PurchaseCostumeReq
        {
            Costumes = [new(CostumeItemType.Jacket, "a", "b"), new(CostumeItemType.Pants, "c", "d")],
            TotalPrice = 5,
        });
        AssertWhole("FFFFFFFF", PartnerCharacter.None);
        // The first map is present with one entry, "a" to 1; the other two are present but empty.
        AssertWhole($"01 01 0161 01000000  01 00  01 00  {UTC}", new StashSolid { IntKeys = { ["a"] = 1 }, Timestamp = utc });
        AssertWhole(new string('0', 2 * 40), new DailyRewardSolid());
    }

    [Fact]
    public void What_is_absent_stays_as_the_constructor_made_it()
    {
        // Zeros mark the collections as absent. The story's constructor makes them empty and they
        // stay so, while the mail list below has no such default and stays null.
        var story = Deserialize<StorySolid>(Reader(new byte[8 + 6 + 8]));
        Assert.Empty(story.SeenCutscenes);
        Assert.Empty(story.QuestGroups);
        Assert.Null(DeserializeReq<TakeMailsReq>(Reader(Hex($"{HEAD} 00"))).MailIds);
        Assert.Equal("", Deserialize<Echo>(Reader(Hex($"{HEAD} 00"))).Text);

        // Present, type 10, number 0 and a text of three letters. A null entry in a list is a
        // single 00, so the entries after it must still line up.
        const string item = "01 0A000000 00000000 03616263";
        var items = Deserialize<List<ServerItem?>>(Reader(Hex($"03 {item} 00 {item}")));
        Assert.Equal(["abc", null, "abc"], items.Select(each => each?.StringArg));
        AssertWhole($"03 {item} 00 {item}", items);
    }

    /// <summary>
    /// Whatever is wrong, the caller sees the same exception. The third text announces three bytes
    /// and has two, the time has more ticks than DateTime allows, and the last map has the key 1
    /// twice.
    /// </summary>
    [Theory]
    [InlineData(typeof(Echo), $"{HEAD} FFFFFFFF0F")]                    // a negative length
    [InlineData(typeof(Echo), $"{HEAD} 8080808080 00")]                 // a count that never ends
    [InlineData(typeof(Echo), $"{HEAD} 03 6869")]
    [InlineData(typeof(Echo), "00000000 01 FFFFFFFF07 00")]             // a filter of two gigabytes
    [InlineData(typeof(DateTime), "FFFFFFFFFFFFFF3F")]
    [InlineData(typeof(Dictionary<long, MailTakenResult>), "02 0100000000000000 01000000 0100000000000000 02000000")]
    public void Nonsense_is_refused(Type type, string bytes) => Assert.Throws<EndOfStreamException>(() => Deserialize(Reader(Hex(bytes)), type));

    /// <summary>
    /// The size is the fewest bytes that the reader demands per entry: a costume needs 4 for its
    /// type and 1 for each of two empty texts, so 6; as a map value its key adds 4, so 10. With one
    /// byte less, a count of 1 is already refused.
    /// </summary>
    [Theory]
    [InlineData(typeof(List<PayItemRow>), 69)]
    [InlineData(typeof(List<StageAdjustRow>), 22)]
    [InlineData(typeof(List<StageFixRow>), 25)]
    [InlineData(typeof(List<EventInfoRowV2>), 13)]
    [InlineData(typeof(List<SpecialOfferRow>), 14)]
    [InlineData(typeof(List<ServerItem>), 9)]
    [InlineData(typeof(List<Friend>), 26)]
    [InlineData(typeof(List<Mail>), 32)]
    [InlineData(typeof(List<PropChangeData>), 10)]
    [InlineData(typeof(HashSet<CostumeItem>), 6)]
    [InlineData(typeof(Dictionary<int, Dictionary<int, string>>), 5)]
    [InlineData(typeof(Dictionary<CostumeItemType, CostumeItem>), 10)]
    [InlineData(typeof(Dictionary<string, MannequinInfo>), 9)]
    public void A_count_needs_room_for_its_entries(Type collection, int entrySize)
    {
        Assert.NotNull(Deserialize(Reader([1, .. new byte[entrySize]]), collection));
        Assert.Throws<EndOfStreamException>(() => Deserialize(Reader([1, .. new byte[entrySize - 1]]), collection));
    }

    /// <summary>Servers and backups rely on how messages are written. Other fields need a new message, with a line of its own.</summary>
    [Fact]
    public void No_message_has_changed_its_form()
    {
        // Each line is a type name and the first 16 hex digits of a SHA-256. The lines must stand
        // in the order of the table, so a moved entry fails as well.
        var forms = Messages.Select(type => $"{type.Name} {Digest(type)}");
        Assert.Equal(File.ReadAllLines(Path.Combine(AppContext.BaseDirectory, "protocol/Forms.txt")), forms);

        static string Digest(Type type) => Convert.ToHexString(SHA256.HashData(Bytes(writer =>
        {
            var message = Filled(type);
            Serialize(writer, message);
            // For requests the digest also covers the form that goes to the server, so a field
            // that changes halves is noticed.
            if (message is RequestBase request) SerializeReq(writer, request);
        })))[..16];
    }

    [Fact]
    public void The_two_halves_of_every_request_make_it_whole_again()
    {
        var serializer = new MessageSerializer();
        serializer.Parse<VarnokSerializeRoutine>();
        // Equal counts show that every message in the table has its routine in the serializer.
        Assert.Equal(Messages.Length, serializer.TypeCount);
        foreach (var type in Requests)
        {
            var sent = (RequestBase)Filled(type);
            var request = Carry(sent, DispatchKind.Request);
            var reply = Carry(sent, DispatchKind.Reply);
            // The filter is set only after both halves were carried, so the reply has none, and
            // the merge must leave the request's own in place.
            request.Filter = sent.Filter = "kept";
            serializer.MergeRequestReply(request, reply);
            // Sent was last marked as Reply by the second Carry and is compared in that state.
            Assert.Equal(Bytes(writer => Serialize(writer, sent)), Bytes(writer => Serialize(writer, request)));
        }

        RequestBase Carry(RequestBase message, DispatchKind kind)
        {
            // The kind decides which half SerializeProperly writes; without it the two copies
            // could not differ.
            message.FlagKind = kind;
            var bytes = Bytes(writer => serializer.SerializeProperly(writer, message));
            return (RequestBase)serializer.DeserializeProperly(Reader(bytes), message.GetType())!;
        }
    }

    [Fact]
    public void A_message_that_is_cut_short_anywhere_is_refused()
    {
        foreach (var type in Messages)
        {
            var bytes = Bytes(writer => Serialize(writer, Filled(type)));
            // Tries each length from zero to one byte short, so no message may end in something
            // the reader treats as optional.
            for (var length = 0; length < bytes.Length; length++)
                Assert.Throws<EndOfStreamException>(() => Deserialize(Reader(bytes[..length]), type));
        }
    }

    [Fact]
    public void Hostile_bytes_are_read_or_refused_and_take_little_memory()
    {
        var serializer = new MessageSerializer();
        serializer.Parse<VarnokSerializeRoutine>();
        // The fixed seed repeats the same damage on each run, so a failure can be reproduced.
        var random = new Random(1);
        var refused = 0;
        foreach (var type in Messages)
        {
            var sound = Bytes(writer => Serialize(writer, Filled(type)));
            for (var round = 0; round < 300; round++)
            {
                var reader = Reader(Spoiled(sound, random));
                // Measured after the reader and its bytes exist, so only the memory taken by
                // decoding counts. A huge count that was believed would go far beyond 200,000
                // bytes.
                var before = GC.GetAllocatedBytesForCurrentThread();
                if (serializer.DeserializeProperly(reader, type) == null) refused++;
                Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 200_000);
            }
        }
        // Too few refusals would mean that the damage does not reach the reader, too many that it
        // refuses nearly everything. The limits depend on the number of messages in the table.
        Assert.InRange(refused, 1000, 14_000);
    }

    static byte[] Hex(string text) => Convert.FromHexString(text.Replace(" ", ""));
    static void AssertRequest(string expected, RequestBase request) => Assert.Equal(Hex(expected), Bytes(writer => SerializeReq(writer, request)));
    static void AssertWhole(string expected, object value) => Assert.Equal(Hex(expected), Bytes(writer => Serialize(writer, value)));
}
