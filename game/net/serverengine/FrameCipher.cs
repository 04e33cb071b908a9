using System.Security.Cryptography;
using Org.BouncyCastle.Crypto.Engines;
using Org.BouncyCastle.Crypto.Parameters;

namespace TindralServerEngine;

/// <summary>
/// The key and nonce that client and server share. Every payload is enciphered with the same key stream, so that a frame can be sent again
/// unchanged. This hides the contents from a casual look, but doesn't stop an attacker.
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

    /// <summary>Reads key and nonce from hexadecimal digits; null when the text is anything else.</summary>
    public static FrameCipher? Parse(string text) =>
        text.Trim() is { Length: 2 * (KEY_SIZE + NONCE_SIZE) } digits && digits.All(char.IsAsciiHexDigit) ? new(Convert.FromHexString(digits)) : null;

    /// <summary>Returns the key and nonce as text for the key file. Never log it.</summary>
    public string Export() => Convert.ToHexStringLower([.. key, .. nonce]);

    /// <summary>Enciphers or deciphers the payload in place. Can be called on any thread.</summary>
    public void StreamSalsa20Xor(Span<byte> payload)
    {
        if (payload.IsEmpty) return;
        var engine = new Salsa20Engine();
        engine.Init(forEncryption: true, new ParametersWithIV(new KeyParameter(key), nonce));
        engine.ProcessBytes(payload, payload);
    }
}
