namespace Engine.Tests;

/// <summary>Tests saving a gift in one file and its mark in another, while something blocks the mark's file.</summary>
public sealed class SafeFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("together").FullName;

    string Gift => Path.Combine(folder, "gift");
    string Mark => Path.Combine(folder, "mark");
    string List => Path.Combine(folder, "list");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    [Theory]
    [InlineData("", "1 1")]
    [InlineData("next start", "1 1")]
    [InlineData("later gift", "2 1")]
    [InlineData("later mark", "1 2")]
    [InlineData("next start, later gift, later mark", "2 2")]
    [InlineData("later pair", "2 2")]
    public void What_could_not_be_replaced_at_once_is_finished_at_a_later_start(string whileHeld, string expected)
    {
        SafeFile.Write(Gift, "0"u8);
        Directory.CreateDirectory(Path.Combine(Mark, "held"));
        Assert.ThrowsAny<Exception>(() => WriteBoth("1"u8.ToArray()));
        foreach (var step in whileHeld.Split(", "))
        {
            if (step == "next start") SafeFile.FinishTogether(List);
            if (step == "later gift") SafeFile.Write(Gift, "2"u8);
            if (step == "later mark") Assert.ThrowsAny<Exception>(() => SafeFile.Write(Mark, "2"u8));
            if (step == "later pair") Assert.ThrowsAny<Exception>(() => WriteBoth("2"u8.ToArray()));
        }
        Directory.Delete(Mark, recursive: true);
        File.WriteAllText(Mark, "0");

        SafeFile.FinishTogether(List);
        Assert.Equal(expected, $"{File.ReadAllText(Gift)} {File.ReadAllText(Mark)}");
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }

    [Fact]
    public void A_list_that_was_left_behind_puts_nothing_old_over_what_is_newer()
    {
        Directory.CreateDirectory(Path.Combine(Mark, "held"));
        Assert.ThrowsAny<Exception>(() => WriteBoth("1"u8.ToArray()));
        Directory.Delete(Mark, recursive: true);
        SafeFile.Write(Mark, "2"u8);
        SafeFile.Write(Gift, "2"u8);

        SafeFile.FinishTogether(List);
        Assert.Equal("2 2", $"{File.ReadAllText(Gift)} {File.ReadAllText(Mark)}");
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }

    void WriteBoth(byte[] content) => SafeFile.WriteTogether(List, () =>
    {
        SafeFile.Write(Mark, content);
        SafeFile.Write(Gift, content);
    });
}
