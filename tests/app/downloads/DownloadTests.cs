using Services;
using static Quorin.LoadedDLC.LoadState;

namespace Tessaly.Tests;

public sealed class DownloadTests : RunningDownloads
{
    const string LIST = "List.txt", SUM = "0123456789ABCDEF0123456789ABCDEF";

    public DownloadTests() => Serve("Sounds/ButtonClick");

    string Mark => Path.Combine(Copy, "Download.done");

    [Fact]
    public void Only_what_has_changed_is_fetched_and_the_changed_sound_is_the_one_that_is_used()
    {
        Assert.Equal(LoadedUpToDate, Load());
        Assert.Equal("GET List.txt, GET Android, GET sounds", Requests());
        Assert.Equal((LoadedUpToDate, ""), (Load(), Requests()));

        Restart();
        Serve("Sounds/ButtonClick");
        Assert.Equal((LoadedUpToDate, "HEAD List.txt"), (Load(), Requests()));

        Restart();
        Serve("Sounds/ItemTap");
        Touch(LIST, SOUNDS);
        Assert.Equal([SOUNDS], Ask(DLCModule.MakeBundleProbeRequest(Server.Address)).UpdatedFiles.Select(file => file.Path));
        Requests();
        Assert.Equal((LoadedUpToDate, "HEAD List.txt, GET List.txt, HEAD Android, HEAD sounds, GET sounds"), (Load(), Requests()));

        Restart();
        Server.Dispose();
        Assert.Equal(Loaded, Load());
        var own = Resources.Load<SceneNode>("DLC/CommonSoundGroups")!;
        var clip = ClipOf(LoadSounds()!);
        Assert.Equal("ItemTap", clip.Name);
        Assert.NotSame(Resources.Load<AudioClip>("Sounds/ItemTap"), clip);
        Assert.Same(own, Resources.Load<SceneNode>("DLC/CommonSoundGroups"));
    }

    [Theory]
    [InlineData("cut", "Connection Failed")]
    [InlineData("wrong sum", "Hash Mismatch")]
    [InlineData("wrong size", "Size Mismatch")]
    [InlineData("ended", null)]
    public void A_download_that_goes_wrong_leaves_nothing_damaged_and_the_next_start_mends_it(string fault, string? complaint)
    {
        Answer((name, answer) => name != SOUNDS ? answer : fault switch
        {
            "wrong sum" => answer! with { Body = new byte[answer.Body.Length] },
            "wrong size" => answer! with { Body = answer.Body[1..] },
            _ => answer! with { BreaksOffAfter = 100, Stalls = fault == "ended" }
        });
        if (complaint != null)
        {
            Assert.Equal(Failed, Load());
            Problems.Expect(complaint);
        }
        else
        {
            DLCModule.MakeBundleLoadRequest(Server.Address, null)!.Request();
            Until(() => Directory.Exists(Copy) && Directory.GetFiles(Copy, "sounds*.part").Length > 0);
            // A file as it would remain if the game was closed now.
            File.WriteAllText(Path.Combine(Copy, "sounds.1.part"), "half");
        }
        Assert.False(File.Exists(Mark) || File.Exists(Path.Combine(Copy, SOUNDS)));

        Restart();
        Answer((_, answer) => answer);
        Assert.Equal(LoadedUpToDate, Load());
        Assert.NotNull(LoadSounds());
        Assert.Empty(Directory.GetFiles(Copy, "*.part"));
    }

    [Theory]
    [InlineData($"{SUM} 4 ../../escaped"), InlineData($"{SUM} 4 /escaped"), InlineData($"{SUM} 4 a\\..\\..\\escaped"), InlineData($"{SUM} 4 download.DONE")]
    [InlineData($"{SUM} 4 Download.done/x"), InlineData($"{SUM} 4 a/b {SUM} 4 A")]
    [InlineData($"{SUM} -4 sounds"), InlineData("<html>Please log in first</html>"), InlineData("<p>Log in first</p>")]
    public void A_list_that_is_refused_spoils_no_copy(string list)
    {
        Load();
        Restart();
        Touch(LIST);
        Answer((name, answer) => name == LIST ? answer! with { Body = System.Text.Encoding.UTF8.GetBytes(list) } : answer);
        Requests();
        Assert.Equal((Loaded, "HEAD List.txt, GET List.txt"), (Load(), Requests()));
        Assert.Contains("DLCMetaFile.Parse()", Problems.Take()[0]);
        Assert.NotNull(LoadSounds());
    }

    [Fact]
    public void A_new_list_whose_files_did_not_come_does_not_make_the_old_files_current()
    {
        Load();
        Restart();
        File.WriteAllText(Path.Combine(Served, LIST), $"{SUM} {new FileInfo(Path.Combine(Copy, SOUNDS)).Length} {SOUNDS}");
        Server.Meddle = (_, path, answer) => path.EndsWith(LIST) ? answer : null;
        Assert.Equal(Failed, Load());
        Problems.Expect("Connection Failed");
        Server.Dispose();
        Assert.Equal(Failed, Load());
    }

    [Fact]
    public void A_large_file_gets_the_time_that_it_takes_on_a_slow_line()
    {
        const int HUNDRED_MEGABYTES = 100_000_000;
        File.WriteAllText(Path.Combine(Served, LIST), $"{SUM} {HUNDRED_MEGABYTES} {SOUNDS}");
        var seconds = 0;
        GameSystem.Dispatcher.RegisterHandler<HttpModule.DownloadRequest>(request => seconds = request.TimeoutSecond, kind: DispatchKind.Request);
        Load();
        Problems.Expect("Size Mismatch");
        Assert.InRange(seconds, 3600, int.MaxValue);
    }

    [Theory]
    [InlineData("shorter"), InlineData("reversed")]
    public void A_copy_that_was_damaged_here_is_fetched_again(string damage)
    {
        Load();
        Restart();
        var file = Path.Combine(Copy, SOUNDS);
        var bytes = File.ReadAllBytes(file);
        File.WriteAllBytes(file, damage == "shorter" ? bytes[..^40] : [.. bytes.Reverse()]);
        var verify = Ask(new DLCModule.VerifyRequest { DLCName = "Bundles-Android", CheckHash = true });
        Assert.Equal([SOUNDS], verify.InvalidFiles.Select(invalid => invalid.Path));
        if (damage == "reversed")
        {
            Load();
            Assert.Null(LoadSounds());
            Restart();
            Assert.Equal(Failed, Load());
            Assert.Contains("Hash Mismatch", Problems.Take()[^1]);
        }
        Assert.Equal(LoadedUpToDate, Load());
        Assert.NotNull(LoadSounds());
    }

    [Theory]
    [InlineData(1, false, LoadSource.LatestCache), InlineData(3, false, LoadSource.Web)]
    [InlineData(0, true, LoadSource.OfflineCache)]
    public void A_load_takes_its_cache_while_that_is_current_or_all_there_is(int secondsOlder, bool isServerGone, LoadSource source)
    {
        var cache = Path.Combine(Folder, "cache/list");
        HttpModule.LoadRequest Request() => new() { WebPath = Server.Address + "/Android/" + LIST, LocalCachePath = cache, FallbackToCache = true };
        Assert.Equal(LoadSource.Web, Ask(Request()).LoadSource);
        File.SetLastWriteTimeUtc(cache, File.GetLastWriteTimeUtc(cache).AddSeconds(-secondsOlder));
        if (isServerGone) Server.Dispose();

        string? text = null;
        var again = Request();
        again.Request(reply => text = reply.UTF8StringData);
        Until(() => text != null);
        Assert.Equal((source, File.ReadAllText(Path.Combine(Served, LIST))), (again.LoadSource, text));
    }

    [Theory]
    [InlineData("/Android/sounds", true), InlineData("/Android/1.2/sounds", true), InlineData("/x64/sounds", false)]
    [InlineData("/Android/..%2Fsecret", false), InlineData("/Android/1/..%2Fsecret", false)]
    public void The_server_gives_out_its_folder_alone(string path, bool isFound)
    {
        File.WriteAllText(Path.Combine(Folder, "secret"), "secret");
        Assert.Equal(isFound, Ask(new HttpModule.HeadRequest { WebPath = Server.Address + path }).Success);
    }

    void Serve(string clip) => BundleSet.Write(Served,
        (SOUNDS, Bundle("DLC/CommonSoundGroups", $"<Node name='Set'><Node name='ButtonClick'><SoundGroup clips='{clip}'/></Node></Node>"), ""));

    SceneNode? LoadSounds()
    {
        Assert.True(Initialize());
        var request = new BundleModule.LoadRequest { BundleName = SOUNDS, AssetName = "CommonSoundGroups.prefab", Type = typeof(SceneNode), IsAsync = true };
        return (SceneNode?)Ask(request).Object;
    }

    static AudioClip ClipOf(SceneNode set) => set.Transform.GetChild(0).GetComponent<SoundGroup>()!.Clips[0];
}
