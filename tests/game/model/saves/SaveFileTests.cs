/*
 * Checks the life of a save file: reading, writing back, setting aside what is damaged, leaving
 * alone what is newer, and locking the folder. Most tests put a text in place, start a storage on
 * it through the helpers of the base class, and then look at the static members of the storage,
 * the file on disk and the reported problems. The storages keep their content in static members,
 * so a test starts its storage before it reads or changes them.
 */
using System.Text.RegularExpressions;
using Varnok.Model;

namespace Varnok.Tests;

public sealed partial class SaveFileTests : SaveFiles
{
    /// <summary>
    /// Stands for the game's next version: it reads what StashStorage reads but writes 2 as its
    /// format.
    /// </summary>
    sealed class NextStash : StashStorage
    {
        public override int SaveFormatVersion => 2;
    }

    [Fact]
    public void Every_save_is_written_as_it_was_read()
    {
        Check<BasicStorage>();
        Check<CostumeStorage>();
        Check<StashStorage>();
        Check<StoryStorage>();

        void Check<T>() where T : LocalJsonStorage, new()
        {
            var golden = File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "model", "saves", "golden", new T().SavePath));
            var module = Start<T>(golden);
            Assert.Equal(golden, SavedText(module));
            // The golden text must differ from the defaults, or a reader that ignored the file
            // would pass as well.
            module.MakeDefault();
            Assert.NotEqual(golden, SavedText(module));
        }

        static string SavedText(LocalJsonStorage storage)
        {
            storage.Save();
            // Saving writes the current time, so the first timestamp is put back to the fixed
            // number that the golden files carry. A difference anywhere else still shows.
            return Timestamp().Replace(File.ReadAllText(storage.FullPath), "\"Timestamp\": 637500000000000000", 1);
        }
    }

    [Fact]
    public void The_time_of_a_save_is_what_the_clock_on_the_wall_showed()
    {
        Time.UtcNow = new(2026, 5, 4, 3, 2, 1, DateTimeKind.Utc);
        var storage = Start<BasicStorage>().Storage;
        BasicStorage.HeartCount = 1;
        storage.Save();
        var saved = storage.Timestamp;
        storage.MakeDefault();
        Assert.True(storage.Load());
        Assert.Equal(saved, storage.Timestamp);
        Assert.Equal(Time.LocalNow.ToClockTime(), saved, TimeSpan.FromSeconds(1));
        // Comparing two DateTime values looks at their ticks and not at their Kind, so the Kind
        // needs a check of its own.
        Assert.Equal(DateTimeKind.Unspecified, saved.Kind);
    }

    /// <summary>
    /// After the empty object, each case breaks one thing: a version in quotes, version 0, a
    /// fraction for a whole number, an object in place of a list, a member after the body, and a
    /// text that stops halfway. In each of them the whole save is given up, even where 'a' could
    /// have been read.
    /// </summary>
    [Theory]
    [InlineData("{}", "Default value loaded: StashStorage")]
    [InlineData("{'Meta': {'Version': '1', 'Timestamp': 0}, 'Body': {}}", "LocalJsonStorage.DeserializeMeta(): ")]
    [InlineData("{'Meta': {'Version': 0, 'Timestamp': 0}, 'Body': {}}", "Parsing failed. loading stopped: StashStorage")]
    [InlineData("{" + META + ", 'Body': {'IntKeys': [{'Key': 'a', 'Value': 1.5}]}}", "Parsing failed. loading stopped: StashStorage")]
    [InlineData("{" + META + ", 'Body': {'IntKeys': {'Key': 'a', 'Value': 5}}}", "Parsing failed. loading stopped: StashStorage")]
    [InlineData("{" + META + ", 'Body': {'IntKeys': [{'Key': 'a', 'Value': 5}]}, 'More': 1}", "Parsing failed. loading stopped: StashStorage")]
    [InlineData("{" + META + ", 'Body': {'IntKeys': [{'Key': 'a', 'Value': 5}", "Parsing failed. loading stopped: StashStorage")]
    public void A_damaged_file_is_set_aside_for_the_defaults(string damaged, string told)
    {
        var storage = Start<StashStorage>(damaged);
        Problems.Expect(told);
        ExpectDamage();
        Assert.Empty(StashStorage.IntKeys);
        Assert.Equal(default, storage.Timestamp);
        Assert.Equal(damaged, File.ReadAllText(storage.FullPath + ".damaged"));
    }

    [Fact]
    public void A_file_that_can_neither_be_read_nor_set_aside_is_never_written_over()
    {
        // A folder with something in it takes the name that the damaged file would get, so the
        // file can't be moved there.
        Directory.CreateDirectory(Path.Combine(Folder, "StashStorage.json.damaged", "in the way"));
        var storage = Start<StashStorage>("damaged");
        // The change gives the storage something to save, and both the explicit save and the
        // cleanup get a chance to overwrite the file.
        StashStorage.SetInt("a", 1);
        StorageModule.SaveAllNow();
        GameSystem.Cleanup();
        Assert.Equal("damaged", File.ReadAllText(storage.FullPath));
        ExpectDamage();
    }

    [Fact]
    public void A_save_of_a_newer_game_stays_untouched_and_the_game_ends()
    {
        // Version 2 is above the 1 that StashStorage knows. The unknown members 'Cloud' and
        // 'Lives' must not turn the file into a damaged one.
        const string NEWER = "{'Meta': {'Version': 2, 'Timestamp': 5, 'Cloud': true}, 'Body': {'Lives': 3}}";
        var storage = Start<StashStorage>(NEWER);
        StashStorage.SetInt("a", 1);
        StorageModule.SaveAllNow();
        Host.Step();
        GameSystem.Cleanup();
        Assert.True(Host.HasEnded);
        Assert.Equal(NEWER, File.ReadAllText(storage.FullPath));
        Problems.Expect("newer version");
        // The pattern would also find a copy that was set aside, so this shows that the save is
        // the one such file in the folder.
        Assert.Equal([storage.FullPath], Directory.GetFiles(Folder, "*Storage*"));
    }

    [Fact]
    public void The_next_version_reads_the_saves_of_this_one()
    {
        var storage = StartWithBody<NextStash>("'IntKeys': [{'Key': 'a', 'Value': 5}]");
        // The loaded version stays 1, as in the file, until a save writes the new one.
        Assert.Equal((5, 1), (StashStorage.GetInt("a", 0), storage.LoadedFormatVersion));
        storage.Save();
        Assert.Contains("\"Version\": 2", File.ReadAllText(storage.FullPath));
    }

    /// <summary>Saved defaults would look newer than the player's backup on the server, and would replace it.</summary>
    [Theory]
    [InlineData(null)]
    [InlineData("")]            // what a power cut may leave
    [InlineData("damaged")]
    public void Defaults_are_not_saved_before_the_player_changes_something(string? found)
    {
        var (path, saves) = (new StoryStorage().FullPath, 0);
        if (found != null) File.WriteAllText(path, found);
        GameSystem.Dispatcher.RegisterHandler<StorageModule<StoryStorage>.SaveSucceeded>(_ => saves++);

        var module = Start<StoryStorage>();
        StorageModule.SaveAllNow();
        // A change made inside Correct doesn't count as the player's, so ending the module must
        // still write nothing.
        LocalJsonStorage.Correct<StoryStorage>(() => StoryStorage.SeenCutscenes.Add("put right by the game itself"));
        End(module);
        // A missing file counts as empty text here. For "damaged" this means that the old file has
        // left its place and no defaults have taken it.
        Assert.Equal((0, default(DateTime), ""), (saves, module.Timestamp, FileEx.ReadAllText(path) ?? ""));

        module = Start<StoryStorage>();
        StoryStorage.SeenCutscenes.Add("first");
        End(module);
        Assert.Equal(1, saves);
        Assert.Contains("first", File.ReadAllText(path));
        Assert.NotEqual(default, module.Timestamp);
        if (found != null) ExpectDamage();
    }

    [Fact]
    public void Only_one_game_at_a_time_has_the_saves()
    {
        // The lock is held until the end of this block; once it is disposed, the folder can be
        // taken again.
        using (var first = SaveLock.TryTake(Folder))
        {
            Assert.NotNull(first);
            Assert.Null(SaveLock.TryTake(Folder));
        }
        using var next = SaveLock.TryTake(Folder);
        Assert.NotNull(next);
    }

    /// <summary>
    /// A found mode of 0 means that there is no folder yet. Mode 755 is narrowed to 700, while
    /// 1777, open to all with the sticky bit, stays as it is.
    /// </summary>
    [Theory]
    [InlineData(0, "700"), InlineData(0b111_101_101, "700")]
    [InlineData(0b1_111_111_111, "1777")]
    public void No_other_user_reaches_the_saves_unless_the_folder_is_there_for_all(int found, string expected)
    {
        // Windows has no Unix file modes, so there the test ends without checking anything.
        if (OperatingSystem.IsWindows()) return;
        var folder = Path.Combine(Folder, "player");
        if (found != 0)
        {
            Directory.CreateDirectory(folder);
            File.SetUnixFileMode(folder, (UnixFileMode)found);
        }
        using var saves = SaveLock.TryTake(folder);
        Assert.Equal(expected, Convert.ToString((int)File.GetUnixFileMode(folder), toBase: 8));
    }

    [GeneratedRegex("\"Timestamp\": \\d+")]
    private static partial Regex Timestamp();
}
