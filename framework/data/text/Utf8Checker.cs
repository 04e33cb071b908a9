namespace Quorin.Unicode;

/// <summary>Tells whether bytes are well-formed UTF-8. Unlike the platform's check it lets encoded surrogates pass.</summary>
public static class Utf8Checker
{
    public static bool Check(string fileName)
    {
        using var file = File.OpenRead(fileName);
        return IsUtf8(file);
    }

    /// <summary>Judges the whole stream, wherever it stands.</summary>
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

    /// <summary>Judges the one sequence at the position.</summary>
    /// <param name="bytes">The length of the sequence; 0 for an invalid one and at the end.</param>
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
