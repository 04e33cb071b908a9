using System.Text;

namespace Engine.Tests;

/// <summary>
/// Writes files alone and together at random, while other programs hold some of them, the disk fails, and the program is killed at any step.
/// Whoever reads the files must always find one of the contents that they should have, all together.
/// </summary>
public sealed class SafeFileFuzzTests : IDisposable
{
    const int ROUNDS = 60, WRITES = 8;

    static readonly string[] names = ["a", "b", "c"];

    readonly string folder = Directory.CreateTempSubdirectory("fuzz").FullName;

    /// <summary>What happened in this round, for a failure's text.</summary>
    readonly StringBuilder story = new();

    /// <summary>The folder before each step of a write on the disk, and after the last one.</summary>
    readonly List<Dictionary<string, byte[]>> steps = [];

    public void Dispose()
    {
        SafeFile.Stepping = null;
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void Whatever_happens_the_files_hold_together_what_was_written_last_or_before()
    {
        for (var seed = 1; seed <= ROUNDS; seed++) Play(seed);
    }

    void Play(int seed)
    {
        var random = new Random(seed);
        story.Clear().Append($"seed {seed}:");
        Restore([]);
        foreach (var name in names) SafeFile.Write(At(name), "0"u8);
        HashSet<string> allowed = ["000"];
        for (var value = '1'; value <= '0' + WRITES; value++)
        {
            var chosen = names.Where(_ => random.Next(2) == 0).DefaultIfEmpty("a").ToArray();
            var next = allowed.Select(state => string.Concat(names.Select((name, i) => chosen.Contains(name) ? value : state[i]))).ToHashSet();
            var isWritten = TryWrite(chosen, value, failsAt: random.Next(4) == 0 ? random.Next(10) : int.MaxValue);
            HashSet<string> either = [.. next, .. allowed];
            allowed = isWritten ? next : either;
            Expect(allowed, name => SafeFile.ReadText(At(name)) ?? File.ReadAllText(HeldBy(name)));

            if (random.Next(3) == 0)
            {
                var step = random.Next(steps.Count);
                story.Append($" killed at {step}/{steps.Count}");
                Restore(steps[step]);
                SafeFile.FinishTogether(folder);
                allowed = [Expect(either, name => File.ReadAllText(At(name)))];
                Assert.False(File.Exists(At("Saving.json")), $"{story}: the common file stays");
            }
            else if (random.Next(3) == 0) HoldOrRelease(names[random.Next(names.Length)]);
        }
    }

    string At(string name) => Path.Combine(folder, name);

    /// <summary>Writes these files in one step, and returns whether nothing is said to have failed.</summary>
    bool TryWrite(string[] chosen, char value, int failsAt)
    {
        story.Append($" {string.Concat(chosen)}={value}");
        steps.Clear();
        SafeFile.Stepping = () =>
        {
            Note();
            if (steps.Count > failsAt) throw new IOException("The disk is full.");
        };
        try
        {
            SafeFile.Prepare(() =>
            {
                foreach (var name in chosen) SafeFile.Write(At(name), [(byte)value]);
            })();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            story.Append('!');
            return false;
        }
        finally
        {
            SafeFile.Stepping = null;
            Note();
        }
    }

    void Note() => steps.Add(Directory.GetFiles(folder, "*", SearchOption.AllDirectories).ToDictionary(file => file, File.ReadAllBytes));

    string Expect(HashSet<string> allowed, Func<string, string> read)
    {
        var found = string.Concat(names.Select(read));
        Assert.True(allowed.Contains(found), $"{story}: found {found}, not {string.Join(" or ", allowed)}");
        return found;
    }

    string HeldBy(string name) => Path.Combine(At(name), "holder");

    /// <summary>Lets another program hold a file: a folder in its place keeps its content. If one does already, it lets go.</summary>
    void HoldOrRelease(string name)
    {
        story.Append(Directory.Exists(At(name)) ? " release " : " hold ").Append(name);
        if (Directory.Exists(At(name)))
        {
            var text = File.ReadAllText(HeldBy(name));
            Directory.Delete(At(name), recursive: true);
            File.WriteAllText(At(name), text);
            return;
        }
        var held = File.ReadAllText(At(name));
        File.Delete(At(name));
        Directory.CreateDirectory(At(name));
        File.WriteAllText(HeldBy(name), held);
    }

    /// <summary>Lays the folder out as a new process finds it. Nobody holds a file any more.</summary>
    void Restore(Dictionary<string, byte[]> files)
    {
        Directory.Delete(folder, recursive: true);
        Directory.CreateDirectory(folder);
        foreach (var (file, bytes) in files) File.WriteAllBytes(Path.GetFileName(file) == "holder" ? Path.GetDirectoryName(file)! : file, bytes);
    }
}
