/*
 * Follows a save from its request to the file and back to the message about its outcome. Save
 * waits for a quiet time and SaveNow for the end of the frame; WriteQueue then does the writing,
 * and what one frame saves goes through a common file, Saving.json. Tests let time go by with Pass
 * or wait for the disk with FinishSaves, and the handlers collect the results for CountStorage in
 * outcomes. A module has to be registered before the static calls can find its storage.
 */
namespace Quorin.Tests;

public sealed class StorageModuleTests : GameOverContent
{
    readonly StorageModule<CountStorage> module = new();
    readonly StorageModule<OtherStorage> other = new();
    readonly List<string> outcomes = [];

    public StorageModuleTests() => GameSystem.Dispatcher.RegisterMethods(this);

    CountStorage Storage => module.Storage;

    [Handler]
    void Handler(StorageModule<CountStorage>.SaveSucceeded msg) => outcomes.Add("saved");

    [Handler]
    void Handler(StorageModule<CountStorage>.SaveFailed msg) => outcomes.Add(msg.Output);

    [Fact]
    public void A_burst_of_requests_writes_once_after_the_last()
    {
        Register();
        // Each request starts the wait anew. After the last one 0.5 + 2.5 = 3 seconds go by
        // without a write, and the next 0.01 tips it over.
        for (var i = 0; i < 10; i++)
        {
            StorageModule.Save<CountStorage>();
            Pass(0.5f);
        }
        Pass(2.5f);
        Assert.Empty(outcomes);
        Pass(0.01f);
        Pass(10);
        Assert.Equal(["saved"], outcomes);

        StorageModule.Save<CountStorage>();
        // SaveNow takes over the request that was waiting, so the two calls add one write, not
        // two.
        StorageModule.SaveNow<CountStorage>();
        Pass(10);
        Assert.Equal(["saved", "saved"], outcomes);
    }

    [Fact]
    public void What_could_not_be_saved_is_tried_again()
    {
        Register();
        Storage.Number = 7;
        Storage.Trouble = () => false;
        StorageModule.SaveNow<CountStorage>();
        StorageModule.FinishSaves();
        Storage.Trouble = () => throw new UnauthorizedAccessException("locked");
        // Nobody asks for a save again; the passing of time alone brings the next attempt.
        // Returning false gives a fixed text as the outcome, an exception its own message.
        Pass(4);
        Pass(1);
        Storage.Trouble = null;
        Pass(4);
        Pass(10);

        Assert.Equal(["The storage refused.", "locked", "saved"], outcomes);
        Assert.Equal(7, ReadAgain().Number);
    }

    [Theory]
    [InlineData("7\n7\n")]
    [InlineData("")]
    public void A_damaged_file_is_kept_and_named(string content)
    {
        Directory.CreateDirectory(Storage.BasePath);
        File.WriteAllText(Storage.FullPath, content);
        Register();
        // Unregistering writes the default values, without which ReadAgain would find no whole
        // file.
        GameSystem.UnregisterModule(module);

        Assert.Equal(0, ReadAgain().Number);
        var aside = Storage.FullPath + ".damaged";
        Assert.Equal(content, File.ReadAllText(aside));
        Assert.Contains(Lines, line => line.Contains(aside));
    }

    [Fact]
    public void An_empty_file_does_not_replace_what_was_kept_before()
    {
        Directory.CreateDirectory(Storage.BasePath);
        File.WriteAllText(Storage.FullPath + ".damaged", "half a save");
        File.WriteAllText(Storage.FullPath, "");
        Register();
        // The empty file can't be loaded either, but it holds nothing worth keeping and mustn't
        // push out the older copy.
        Assert.Equal("half a save", File.ReadAllText(Storage.FullPath + ".damaged"));
    }

    [Fact]
    public void A_file_that_another_program_has_for_a_moment_is_not_damaged()
    {
        new BusyStorage { Number = 9 }.Save();
        var busy = new StorageModule<BusyStorage>();
        Register(busy);
        Assert.Equal(9, busy.Storage.Number);
    }

    [Fact]
    public void A_crash_is_mended_although_another_program_has_the_common_file_for_a_moment()
    {
        new CountStorage { Number = 7 }.Save();
        var together = Path.Combine(Storage.BasePath, "Saving.json");
        // Builds the state after a crash between writing the common file and replacing the
        // storage's own: the content exists only here, as Base64 under the file's name.
        File.WriteAllText(together, $$"""{"{{Storage.SavePath}}":"{{Convert.ToBase64String(File.ReadAllBytes(Storage.FullPath))}}"}""");
        File.Delete(Storage.FullPath);
        var holder = new FileStream(together, FileMode.Open, FileAccess.Read, FileShare.None);
        // The lock is let go after 1.5 seconds, so registering has to keep trying for at least
        // that long.
        using var release = new System.Threading.Timer(_ => holder.Dispose(), state: null, dueTime: 1500, Timeout.Infinite);
        Register();
        Assert.Equal(7, Storage.Number);
    }

    [Fact]
    public void An_unknown_storage_is_one_line()
    {
        StorageModule.SaveNow<CountStorage>();
        Assert.Equal("StorageModule.SaveNow<CountStorage>(): No such storage.", Lines.Last());
    }

    [Fact]
    public void A_busy_disk_holds_up_no_frame_and_mixes_up_nothing()
    {
        Register();
        // The queue's first job waits for this event, so later writes stay undone until it is set.
        using var disk = new ManualResetEventSlim();
        // Not for ever, as a failed test would then never end.
        _ = WriteQueue.Add(() => disk.Wait(TimeSpan.FromSeconds(5)));
        Storage.Number = 5;
        StorageModule.SaveNow<CountStorage>();
        // Hands the frame's saves to the queue with the number 5. The 6 set afterwards mustn't
        // reach the file.
        WriteQueue.AddFrame();
        Storage.Number = 6;
        // Has to return although the disk is still blocked, and there is no outcome to report yet.
        GameSystem.ModuleManager.Update();
        Assert.Empty(outcomes);
        Assert.False(File.Exists(Storage.FullPath));

        disk.Set();
        StorageModule.FinishSaves();
        Assert.Equal(["saved"], outcomes);
        Assert.Equal(5, ReadAgain().Number);

        StorageModule.SaveNow<CountStorage>();
        // The deletion comes after the write that was asked for first, so no file may come back.
        StorageModule.Delete<CountStorage>();
        StorageModule.FinishSaves();
        Assert.False(File.Exists(Storage.FullPath));
    }

    [Fact]
    public void What_a_frame_saves_is_written_in_one_step()
    {
        Register();
        Register(other);
        (Storage.Number, other.Storage.Number) = (5, 0);
        StorageModule.SaveNow<CountStorage>();
        other.Storage.Number = 6;
        // SaveNow alone writes nothing yet; it waits for others of the same frame.
        Assert.False(File.Exists(Storage.FullPath));
        StorageModule.SaveNow<OtherStorage>();
        StorageModule.FinishSaves();
        Assert.Equal(["saved"], outcomes);
        Assert.Equal((5, 6), (ReadAgain<CountStorage>().Number, ReadAgain<OtherStorage>().Number));
        // Just the two storages' files remain, so the common file has been removed.
        Assert.Equal(2, Directory.GetFiles(Storage.BasePath).Length);

        // One that can't be written doesn't keep the other waiting.
        Storage.Trouble = () => throw new UnauthorizedAccessException("locked");
        other.Storage.Number = 7;
        StorageModule.SaveNow<CountStorage>();
        StorageModule.SaveNow<OtherStorage>();
        StorageModule.FinishSaves();
        Assert.Equal(["saved", "locked"], outcomes);
        Assert.Equal(7, ReadAgain<OtherStorage>().Number);
    }

    [Fact]
    public void No_file_of_a_frame_is_replaced_while_the_disk_refuses_them()
    {
        Register();
        Register(other);
        // A folder with the name of the half-written common file makes writing it fail, before
        // either storage's file is touched.
        var obstacle = Directory.CreateDirectory(Path.Combine(Storage.BasePath, "Saving.json.half"));
        (Storage.Number, other.Storage.Number) = (5, 6);
        StorageModule.SaveNow<CountStorage>();
        StorageModule.SaveNow<OtherStorage>();
        StorageModule.FinishSaves();
        Assert.False(File.Exists(Storage.FullPath));

        obstacle.Delete();
        Pass(4);
        StorageModule.FinishSaves();
        Assert.Equal((5, 6), (ReadAgain<CountStorage>().Number, ReadAgain<OtherStorage>().Number));
    }

    /// <summary>A full disk may take one small file, but not both.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void What_a_frame_could_not_save_is_not_torn_apart_by_a_later_save(bool isReported)
    {
        Register();
        Register(other);
        Directory.CreateDirectory(Path.Combine(Storage.BasePath, "Saving.json.half"));
        (Storage.Number, other.Storage.Number) = (5, 6);
        StorageModule.SaveNow<CountStorage>();
        StorageModule.SaveNow<OtherStorage>();
        WriteQueue.AddFrame();
        // Waits for the failed write without updating the modules. They learn of the failure only
        // through the Update below, so both orders are covered.
        WriteQueue.Finish();
        if (isReported) GameSystem.ModuleManager.Update();
        // Only one storage is asked for, but it must stay tied to the other. Written alone, it
        // would get past the obstacle and leave a file.
        StorageModule.SaveNow<OtherStorage>();
        StorageModule.FinishSaves();
        Assert.Equal((false, false), (File.Exists(Storage.FullPath), File.Exists(other.Storage.FullPath)));
    }

    /// <summary>The modules save one by one when the program ends.</summary>
    [Fact]
    public void What_could_not_be_saved_together_is_not_torn_apart_at_the_end()
    {
        Register();
        Register(other);
        Directory.CreateDirectory(Path.Combine(Storage.BasePath, "Saving.json.half"));
        (Storage.Number, other.Storage.Number) = (5, 6);
        StorageModule.SaveAllNow();
        GameSystem.UnregisterModule(module);
        GameSystem.UnregisterModule(other);
        Assert.Equal((false, false), (File.Exists(Storage.FullPath), File.Exists(other.Storage.FullPath)));
        // At the end a module gives up a save that can't be done instead of leaving it pending.
        Assert.False(module.IsSavePending);
    }

    [Fact]
    public void What_waits_for_its_save_comes_with_what_is_saved_at_once()
    {
        Register();
        Register(other);
        (Storage.Number, other.Storage.Number) = (5, 6);
        StorageModule.Save<CountStorage>();
        // Takes the waiting save along, so both files are there without any time passing.
        StorageModule.SaveNow<OtherStorage>();
        StorageModule.FinishSaves();
        Assert.Equal((5, 6), (ReadAgain<CountStorage>().Number, ReadAgain<OtherStorage>().Number));
    }

    static CountStorage ReadAgain() => ReadAgain<CountStorage>();

    static T ReadAgain<T>() where T : CountStorage, new()
    {
        // A fresh object makes sure that the number comes from the disk and not from memory.
        var storage = new T();
        Assert.True(storage.Load());
        return storage;
    }

    void Register() => Register(module);
    static void Register(StorageModule storage) => GameSystem.RegisterModule(storage, null, ModulePriority.Default);

    void Pass(float seconds)
    {
        Host.Step(seconds);
        GameSystem.ModuleManager.Update();
    }

    public class BusyStorage : CountStorage
    {
        int timesHeld = 2;

        public override bool Load()
        {
            // Locks the file against the reading in base.Load, so the first two attempts fail and
            // the third succeeds.
            using var reader = timesHeld-- > 0 ? new FileStream(FullPath, FileMode.Open, FileAccess.Read, FileShare.None) : null;
            return base.Load();
        }
    }

    public class OtherStorage : CountStorage
    {
        public override string SavePath => "Other.txt";
    }
}
