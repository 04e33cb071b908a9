/*
 * Checks that two files written together through SafeFile are both new or both old, whatever
 * blocks a file or ends the program. A folder in the mark's place plays the program that holds it.
 * WriteBoth makes the joint write, Kills records the folder at each step of it, and StartAgain
 * lays out such a record and lets FinishTogether complete it. Saving.json is the list by which a
 * later start finds what is still to be done.
 */
using System.Text;

namespace Engine.Tests;

/// <summary>Tests saving a gift in one file and its mark in another, while something blocks the mark's file.</summary>
public sealed class SafeFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("together").FullName;

    string Gift => Path.Combine(folder, "gift");
    string Mark => Path.Combine(folder, "mark");
    string List => Path.Combine(folder, "Saving.json");

    public void Dispose() => Directory.Delete(folder, recursive: true);

    /// <summary>
    /// Each case names what happens while the mark is blocked, then the gift and mark expected. A
    /// later single write overrides just its own file: after a later gift the pair reads 2 1, the
    /// mark still coming from the first joint write. The empty case splits into one empty step,
    /// which matches nothing.
    /// </summary>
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
        // A folder that isn't empty can't be replaced by a file, so the joint write can't finish
        // the mark.
        Directory.CreateDirectory(Path.Combine(Mark, "held"));
        WriteBoth("1"u8.ToArray());
        foreach (var step in whileHeld.Split(", "))
        {
            if (step == "next start") SafeFile.FinishTogether(folder);
            if (step == "later gift") SafeFile.Write(Gift, "2"u8);
            if (step == "later mark") SafeFile.Write(Mark, "2"u8);
            if (step == "later pair") WriteBoth("2"u8.ToArray());
        }
        // Whoever reads meanwhile finds the new content.
        Assert.Equal(expected, $"{SafeFile.ReadText(Gift)} {SafeFile.ReadText(Mark)}");
        // The holder lets go and leaves the old content, which the next start must replace with
        // the pending one.
        Directory.Delete(Mark, recursive: true);
        File.WriteAllText(Mark, "0");

        SafeFile.FinishTogether(folder);
        Assert.Equal(expected, $"{File.ReadAllText(Gift)} {File.ReadAllText(Mark)}");
        // Gift and mark alone remain, so the list and temporary files are gone.
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }

    [Fact]
    public void A_list_that_was_left_behind_puts_nothing_old_over_what_is_newer()
    {
        Directory.CreateDirectory(Path.Combine(Mark, "held"));
        WriteBoth("1"u8.ToArray());
        Directory.Delete(Mark, recursive: true);
        // The mark is free again, so both newer writes go through, and the pending 1 of the joint
        // write must not come back over them at the next start.
        SafeFile.Write(Mark, "2"u8);
        SafeFile.Write(Gift, "2"u8);

        SafeFile.FinishTogether(folder);
        Assert.Equal("2 2", $"{File.ReadAllText(Gift)} {File.ReadAllText(Mark)}");
        Assert.Equal(2, Directory.GetFiles(folder).Length);
    }

    [Theory]
    [InlineData("")]
    [InlineData("the mark is held")]
    [InlineData("the mark was held")]
    [InlineData("the list could not be deleted")]
    public void Whenever_the_program_is_killed_both_files_are_new_or_neither_is(string trouble)
    {
        // Whatever the trouble, the pair counts as 1 before the 2 is written. With the mark held,
        // its 1 is still pending. Otherwise Kills writes the 1, and the last case then puts back
        // the list as it last stood, as if deleting it had failed.
        WriteBoth("0"u8.ToArray());
        if (trouble.StartsWith("the mark"))
        {
            Hold();
            WriteBoth("1"u8.ToArray());
        }
        else if (Kills("1").FindLast(state => state.ContainsKey(List)) is { } state && trouble.Length > 0) File.WriteAllText(List, state[List]);
        if (trouble == "the mark was held")
        {
            Directory.Delete(Mark, recursive: true);
            SafeFile.Write(Mark, "1"u8);
        }

        var outcomes = new HashSet<string>();
        // Kills has finished recording before the loop starts, so StartAgain may wipe the folder
        // inside it. From each restart a third write is cut off at each of its steps too, and must
        // give either what that restart found or 3 3.
        foreach (var killed in Kills("2"))
        {
            var found = StartAgain(killed);
            outcomes.Add(found);
            foreach (var killedAgain in Kills("3")) Assert.Contains(StartAgain(killedAgain), (string[])[found, "3 3"]);
        }
        // Both outcomes must occur: the first record is from before any step, the last from after
        // the write. A single outcome would mean that the kills didn't straddle the change.
        Assert.Equal(["1 1", "2 2"], outcomes.Order());
    }

    [Fact]
    public void A_secret_stays_one_while_another_file_is_held()
    {
        Hold();
        WriteBoth("1"u8.ToArray());
        SafeFile.Write(Path.Combine(folder, "secret"), "2"u8, isSecret: true);
        // Writing while a joint write is pending mustn't loosen the file's mode: reading and
        // writing for the owner alone. Windows has no such modes.
        if (!OperatingSystem.IsWindows()) Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, File.GetUnixFileMode(Path.Combine(folder, "secret")));
    }

    /// <summary>Writes both files, and returns what is in the folder before each step and at the end.</summary>
    List<Dictionary<string, string>> Kills(string content)
    {
        List<Dictionary<string, string>> states = [];
        SafeFile.Stepping = () => states.Add(Directory.GetFiles(folder, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllText));
        WriteBoth(Encoding.ASCII.GetBytes(content));
        // SafeFile calls this before a step, so the state after the last one is recorded by hand.
        // Then the hook is cleared, as it is static and would record later writes.
        SafeFile.Stepping();
        SafeFile.Stepping = null;
        return states;
    }

    /// <summary>Reads both files after a start that finds the folder like this. Nobody holds the mark any more.</summary>
    string StartAgain(Dictionary<string, string> state)
    {
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        // Files inside a held mark's folder are left out, so the mark is simply missing and
        // FinishTogether has to supply it before it is read.
        foreach (var (file, text) in state.Where(file => Path.GetDirectoryName(file.Key) == folder)) File.WriteAllText(file, text);
        SafeFile.FinishTogether(folder);
        return $"{File.ReadAllText(Gift)} {File.ReadAllText(Mark)}";
    }

    /// <summary>
    /// Deleting a file that isn't there does nothing, so this also works before the mark was first
    /// written. It fails if the mark is already held.
    /// </summary>
    void Hold()
    {
        File.Delete(Mark);
        Directory.CreateDirectory(Mark);
        File.WriteAllText(Path.Combine(Mark, "holder"), "");
    }

    /// <summary>
    /// Prepare gathers the writes and returns the action that carries them out, hence the second
    /// call. Without it the files would not be replaced.
    /// </summary>
    void WriteBoth(byte[] content) => SafeFile.Prepare(() =>
    {
        SafeFile.Write(Mark, content);
        SafeFile.Write(Gift, content);
    })();
}
