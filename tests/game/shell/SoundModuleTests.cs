/*
 * Checks that mute settings reach sounds and music that turn up after the setting was made, and
 * that only a real change leads to a save. The tests write to BasicStorage or go through
 * SoundModule, and then read the buses, the playlist controller or the trace.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class SoundModuleTests : RunningShell
{
    public SoundModuleTests() : base(
        ("Scenes/Shell", "<Scene><Node name='Data'/></Scene>"),
        ("DLC/TownSoundGroups", """<Node name="TownSoundGroups"><Node name="Bell"><SoundGroup bus="Town"/></Node></Node>"""))
    {
        Register<StorageModule<BasicStorage>>();
        Register<SoundModule>();
    }

    [Fact]
    public void Sounds_that_come_later_are_muted_too()
    {
        BasicStorage.SoundMute = true;
        SoundModule.PlaySound("ButtonClick");
        // The bundle brings a group with a bus of its own, Town, after the mute was set.
        Chore.Execute(SoundModule.LoadBundleSounds("TownSoundGroups"));
        Frames(3);
        // Assert.All passes on an empty list, so there must be a bus first.
        Assert.NotEmpty(Sound.Buses);
        Assert.All(Sound.Buses, bus => Assert.True(bus.Muted));
        SoundModule.UnloadBundleSounds("TownSoundGroups");
        Frames(1);
        Assert.Null(SceneNodeEx.Find("Data/TownSoundGroups"));
    }

    [Fact]
    public void Music_that_is_switched_off_stays_off_at_the_next_start_until_it_is_switched_on()
    {
        // Written straight to the storage, where the module would find a value from an earlier
        // start.
        BasicStorage.BGMMute = true;
        SoundModule.PlaySound("ButtonClick");
        var music = SoundModule.GetPlaylistController(SoundModule.PLAYLIST_CONTROLLER_NAME)!;
        Assert.True(music.Muted);
        SoundModule.IsBGMMute = false;
        Assert.False(music.Muted);
    }

    [Fact]
    public void A_call_that_changes_nothing_saves_nothing()
    {
        GameSystem.Dispatcher.RegisterHandler<StorageModule<BasicStorage>.SaveSucceeded>(_ => Trace.Add("saved"));
        new SoundModule.MuteBGMCall { Value = SoundModule.IsBGMMute }.Dispatch();
        // 200 frames leave time for a save that comes late.
        Seconds(4);
        Assert.Equal("", Told());
        new SoundModule.MuteBGMCall { Value = !SoundModule.IsBGMMute }.Dispatch();
        Seconds(4);
        Assert.Equal("saved", Told());
    }
}
