/*
 * Holds the frame layer to fixed bytes rather than to a round trip. The cipher is checked alone
 * against a known key stream, then whole frames for both directions are compared with hex, with
 * and without a cipher. A frame begins with three length bytes, lowest first, and one kind byte,
 * which stay readable when the payload behind them is encrypted. The remaining tests cover
 * refusals: payloads that cannot be decoded, and data one byte too long to encode.
 */
using TindralServerEngine;

namespace Varnok.Tests;

/// <summary>Compares frames with known bytes. If client and server had the same mistake, they would still understand each other.</summary>
public class FrameTests
{
    static readonly FrameCipher cipher = FrameCipher.Parse("000102030405060708090a0b0c0d0e0f101112131415161718191a1b1c1d1e1f0001020304050607")!;

    [Fact]
    public void The_key_stream_is_the_published_one()
    {
        // The cipher XORs the buffer in place, so zeros turn into the key stream itself.
        var zeros = new byte[64];
        FrameCipher.Parse("80".PadRight(80, '0'))!.StreamSalsa20Xor(zeros);
        Assert.Equal(
            "e3be8fdd8beca2e3ea8ef9475b29a6e7003951e1097a5c38d23b7a5fad9f6844b22c97559e2723c7cbbd3fe4fc8d9a0744652a83e72a9c461876af4d7ef1a117",
            Convert.ToHexStringLower(zeros));
    }

    [Fact]
    public void Frames_have_their_fixed_bytes()
    {
        var login = new CS_Login(CS_Login.TRANSPORT_VERSION, "Varnok", new() { ["ClientProtocolVersion"] = "0.100.01" });
        (string Expected, byte[] Frame)[] frames =
        [
            ("00000006", MessageEncoding.ToServer(cipher, new CS_Ping())),
            ("040000042fad0f5f", MessageEncoding.ToServer(cipher, new CS_Ack(1))),
            ("370000012fad0f7f1e5729ce8013c1c7478f55f72fdb51a87b9c9bbe70818260fe8ba9c818dc6a13003ca506512796dbfe769c95d3e9354d680258",
                MessageEncoding.ToServer(cipher, login)),
            ("10000002" + "0700000000000000" + "03000000616263" + "00", MessageEncoding.ToServer(null, new CS_RepairSession(7, "abc", null))),
            ("11000001" + "0700000000000000" + "00000000" + "0100000000", MessageEncoding.ToClient(null, new SC_LoginOK(7, "", ""))),
            ("09000004" + "01000000" + "0100000042", MessageEncoding.ToClient(null, new SC_GameLogicMessage(1, [0x42]))),
            ("08000003" + "09000000" + "00000000", MessageEncoding.ToClient(null, new SC_YouAreKicked(KickReason.Maintenance, []))),
        ];
        // Lengths count the payload alone: 0x10 in the repair frame is 8 bytes of number, 4 + 3 of
        // text with its length and 1 for the null.
        Assert.All(frames, pair => Assert.Equal(pair.Expected, Convert.ToHexStringLower(pair.Frame)));
    }

    /// <summary>
    /// In turn: two bytes cannot hold the reason, five entries are announced but the data ends, a
    /// text has the length ffffffff, and two entries have equal keys.
    /// </summary>
    [Theory]
    [InlineData("0600")]
    [InlineData("06000000" + "05000000" + "00000000")]
    [InlineData("06000000" + "01000000" + "ffffffff")]
    [InlineData("06000000" + "02000000" + "00000000" + "00000000" + "00000000" + "00000000")]
    public void A_short_payload_a_huge_count_and_a_doubled_key_are_refused(string kick) =>
        Assert.ThrowsAny<IOException>(() => MessageEncoding.DecodeMessage<SC_YouAreKicked>(Convert.FromHexString(kick)));

    [Fact]
    public void A_payload_may_fill_the_length_field_and_no_more()
    {
        // The number and the byte count take four bytes each; with them the largest data gives the
        // length 0xFFFFFF, all that three bytes can hold.
        const int FIELDS = 8;
        Assert.Equal([0xFF, 0xFF, 0xFF, 3], Frame(MessageEncoding.MAX_PAYLOAD - FIELDS)[..4]);
        Assert.Throws<InvalidOperationException>(() => Frame(MessageEncoding.MAX_PAYLOAD - FIELDS + 1));

        static byte[] Frame(int size) => MessageEncoding.ToServer(null, new CS_GameLogicMessage(1, new byte[size]));
    }
}
