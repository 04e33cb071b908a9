using System.Security.Cryptography;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Parameters;

namespace TindralServerEngine;

/// <summary>
/// The key and nonce that both ends of a link share. Every payload meets the same key stream, so a frame can be sent again as it is:
/// that keeps out a glance, not an attacker.
/// </summary>
public sealed class FrameCipher
{
    const int KEY_SIZE = 32, NONCE_SIZE = 8;

    readonly byte[] key, nonce;

    FrameCipher(byte[] keyAndNonce)
    {
        key = keyAndNonce[..KEY_SIZE];
        nonce = keyAndNonce[KEY_SIZE..];
    }

    public static FrameCipher Draw() => new(RandomNumberGenerator.GetBytes(KEY_SIZE + NONCE_SIZE));

    /// <summary>Key, then nonce, in hexadecimal; none for any other text.</summary>
    public static FrameCipher? Parse(string text) =>
        text.Trim() is { Length: 2 * (KEY_SIZE + NONCE_SIZE) } digits && digits.All(char.IsAsciiHexDigit) ? new(Convert.FromHexString(digits)) : null;

    /// <summary>For the key file, never for a log.</summary>
    public string Export() => Convert.ToHexStringLower([.. key, .. nonce]);

    /// <summary>Enciphers or deciphers in place, on any thread.</summary>
    public void StreamSalsa20Xor(Span<byte> payload)
    {
        if (payload.IsEmpty) return;
        var engine = new Salsa20Engine();
        engine.Init(forEncryption: true, new ParametersWithIV(new KeyParameter(key), nonce));
        engine.ProcessBytes(payload, payload);
    }
}
