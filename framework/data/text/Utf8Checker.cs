namespace Quorin.Unicode;

/// <summary>Checks whether bytes are valid UTF-8. Unlike the platform's check, it accepts encoded surrogates.</summary>
public static class Utf8Checker
{
    public static bool Check(string fileName)
    {
        using var file = File.OpenRead(fileName);
        return IsUtf8(file);
    }

    /// <summary>Checks the whole stream, whatever its current position.</summary>
    public static bool IsUtf8(Stream stream)
    {
        using var whole = new MemoryStream();
        stream.Position = 0;
        stream.CopyTo(whole);
        return IsUtf8(whole.GetBuffer(), (int)whole.Length);
    }

    public static bool IsUtf8(byte[] buffer, int length)
    {
        var position = 0;
        while (position < length)
        {
            if (!IsValid(buffer, position, length, out var bytes)) return false;
            position += bytes;
        }
        return true;
    }

    /// <summary>Checks the one character that starts at the position.</summary>
    /// <param name="bytes">The length of the character in bytes; 0 when it is invalid or the position is at the end.</param>
    public static bool IsValid(byte[] buffer, int position, int length, out int bytes)
    {
        if (length > buffer.Length) throw new ArgumentException("Invalid length");
        bytes = position >= length ? 0 : SequenceLength(buffer.AsSpan(position..length));
        return bytes > 0 || position >= length;
    }

    static int SequenceLength(ReadOnlySpan<byte> rest) => rest switch
    {
        [<= 0x7F, ..] => 1,
        [>= 0xC2 and <= 0xDF, >= 0x80 and <= 0xBF, ..] => 2,
        [0xE0, >= 0xA0 and <= 0xBF, >= 0x80 and <= 0xBF, ..] => 3,
        [>= 0xE1 and <= 0xEF, >= 0x80 and <= 0xBF, >= 0x80 and <= 0xBF, ..] => 3,
        [0xF0, >= 0x90 and <= 0xBF, >= 0x80 and <= 0xBF, >= 0x80 and <= 0xBF, ..] => 4,
        [>= 0xF1 and <= 0xF3, >= 0x80 and <= 0xBF, >= 0x80 and <= 0xBF, >= 0x80 and <= 0xBF, ..] => 4,
        [0xF4, >= 0x80 and <= 0x8F, >= 0x80 and <= 0xBF, >= 0x80 and <= 0xBF, ..] => 4,
        _ => 0,
    };
}
