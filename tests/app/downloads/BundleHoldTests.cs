using Services;

namespace Tessaly.Tests;

public sealed class BundleHoldTests : RunningDownloads
{
    const string ALL_CLOSED = "town : 0\nstreet : 0\nstones : 0\nlamps : 0\n";

    [Fact]
    public void Holds_that_come_and_go_at_random_end_with_all_closed()
    {
        OpenTown();
        var random = new Random(1);
        List<string> held = [];
        var waiting = 0;
        for (var turn = 0; turn < 300 || waiting + held.Count > 0; turn++)
        {
            var name = Bundles.BundleNames[random.Next(4)];
            if (turn < 300 && random.Next(3) == 0)
            {
                waiting++;
                new BundleModule.SettleBundleRequest { BundleName = name }.Request(reply =>
                {
                    waiting--;
                    if (reply.Success) held.Add(name);
                });
            }
            else if (held.Count > 0)
            {
                name = held[random.Next(held.Count)];
                held.Remove(name);
                Bundles.UnsettleBundle(name);
            }
            var frames = random.Next(2);
            Until(() => frames-- == 0);
            Assert.All(held, bundle => Assert.True(Bundles.IsBundleOnMemory(bundle) && Bundles.IsBundleOnMemory(bundle == "lamps" ? bundle : "stones")));
        }
        Assert.Equal(ALL_CLOSED, Bundles.DumpString());
    }

    [Fact]
    public void A_request_holds_its_bundle_only_as_long_as_it_needs_it()
    {
        OpenTown();
        Assert.NotNull(Ask(new BundleModule.InstantiateRequest { BundleName = "street", TemplateName = "Note" }).SceneNode);
        Assert.Null(Ask(new BundleModule.InstantiateRequest { BundleName = "street", TemplateName = "Nothing" }).SceneNode);
        Assert.Equal(ALL_CLOSED, Bundles.DumpString());

        Assert.True(Ask(new BundleModule.LoadSceneRequest { BundleName = "town", SceneName = "Night", Additive = true }).Success);
        Until(() => SceneNode.Find("Moon") && Bundles.DumpString() == ALL_CLOSED);

        File.Delete(Path.Combine(Copy, "town"));
        Assert.Equal(["Night"], Ask(new BundleModule.ListScenesRequest { BundleName = "town" }).ScenePaths!);
    }

    [Theory]
    [InlineData("town", true), InlineData("lamps", false)]
    public void A_bundle_that_does_not_open_gives_back_what_was_opened_for_it(string lost, bool isCorrupted)
    {
        OpenTown();
        File.Delete(Path.Combine(Copy, lost));
        var reply = Ask(new BundleModule.SettleBundleRequest { BundleName = "town" });
        Assert.Equal((false, isCorrupted, ALL_CLOSED), (reply.Success, reply.IsFileCorrupted, Bundles.DumpString()));
        Assert.Contains("Load Failed: town", Problems.Take()[^1]);
    }

    [Theory]
    [InlineData("<Bundles name='../x'/>"), InlineData("<Bundles name='a' needs='b'/>"), InlineData("<Bundles name='a' needs='a'/>")]
    [InlineData("<Bundles name='a' needs='b'/><Bundles name='b' needs='c'/><Bundles name='c' needs='b'/>")]
    public void A_manifest_that_leads_outside_or_in_a_circle_is_refused(string bundles)
    {
        DLCModule.MakeBundleLoadRequest("", null);
        SafeFile.Write(Path.Combine(Copy, "Android"), Bundle("AssetBundleManifest", $"<BundleManifest>{bundles}</BundleManifest>").ToBytes());
        Assert.False(Initialize());
        Problems.Expect("The manifest is refused");
    }

    [Fact]
    public void Emulated_bundles_tell_what_they_list_and_load_no_scene()
    {
        GameSystem.UnregisterModule(Bundles);
        var emulated = new OneEmulatedBundle();
        Register(emulated);
        Assert.Equal(["Night"], emulated.ListScenePaths("town")!);
        Assert.Equal(["Scenes/Night.xml"], Ask(new BundleModule.ListScenesRequest { BundleName = "town" }).ScenePaths!);
        Assert.False(Ask(new BundleModule.LoadSceneRequest { BundleName = "town", SceneName = "Night" }).Success);
        Problems.Expect("SceneLoad can't be supported");
        Assert.False(Ask(new BundleModule.SettleBundleRequest { BundleName = "street" }).Success);
        Problems.Expect("No such Bundle: street");
    }

    void OpenTown()
    {
        BundleSet.Write(Served, ("town", Bundle("Scenes/Night", "<Scene><Node name='Moon'/></Scene>"), "street,lamps"),
            ("street", Bundle(), "stones"), ("stones", Bundle(), ""), ("lamps", Bundle(), ""));
        Load();
        Assert.True(Initialize());
    }

    sealed class OneEmulatedBundle : EmulBundleModule
    {
        public OneEmulatedBundle() => bundleInfos["town"] = new("town", "") { SceneInfos = { new("Scenes/Night.xml", "Night", "Scenes/Night") } };
    }
}
