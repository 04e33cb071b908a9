/*
 * Keeps a file's bytes and decodes them as UTF-8 on the first read of Text, dropping a leading
 * byte order mark.
 */
namespace Engine;

/// <summary>A file of text or bytes.</summary>
public sealed class TextResource(byte[] bytes) : EngineObject
{
    string? text;

    public byte[] Bytes => bytes;
    public string Text => text ??= System.Text.Encoding.UTF8.GetString(bytes.AsSpan().StartsWith((ReadOnlySpan<byte>)[0xEF, 0xBB, 0xBF]) ? bytes.AsSpan(3) : bytes);
}
