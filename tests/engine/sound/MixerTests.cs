/*
 * Checks the sound system by ear, so to speak: the tests play generated sine tones, and Hear runs
 * engine and mixer together in blocks of 10 ms and measures the loudness of the output. Tests that
 * care only about the order and length of voices step the host alone, without mixing. Group and
 * Playlist build the nodes that sounds and songs are found by, and Tone builds a clip from a WAV
 * file in memory. The mixer is static, so its state is set before each test and reset afterwards.
 */
using System.Runtime.InteropServices;

namespace Engine.Tests;

public sealed class MixerTests : IDisposable
{
    readonly EngineHost host = new(new() { Headless = true, PersistentFolder = Path.GetTempPath() });

    /// <summary>The last sample on the left that was heard, and the largest step from one to the next.</summary>
    float last, steepest;

    public MixerTests() => Mixer.IsHeard = true;

    public void Dispose()
    {
        Mixer.IsHeard = false;
        host.Dispose();
    }

    [Fact]
    public void Two_voices_a_muted_bus_and_a_fade_have_the_loudness_expected()
    {
        Group("Low", "Effects", Tone(110, 1));
        Group("High", "Interface", Tone(3520, 1));
        Playlist("Tune", 0, Tone(440, 3));
        var music = new SceneNode("PlaylistController").AddComponent<PlaylistController>();
        var loudness = new List<float>();

        // Names are found whatever their case: the group is called "Low".
        Sound.Play("low");
        loudness.Add(Hear(0.2f));
        Sound.Play("High", 0.5f);
        loudness.Add(Hear(0.2f));
        Sound.Buses.Single(bus => bus.Name == "Interface").Muted = true;
        // Hear is often called without using its result, to let a change take effect before the
        // loudness is measured.
        Hear(0.1f);
        loudness.Add(Hear(0.2f));
        // By now 1.3 seconds have passed since the first sound and 1.1 since the second, so both
        // tones of one second are over.
        Hear(0.6f);
        loudness.Add(Hear(0.2f));

        music.Start("Tune");
        Hear(0.2f);
        loudness.Add(Hear(0.1f));
        music.Stop(0.5f);
        Hear(0.2f);
        // This measures from 0.2 to 0.3 seconds into a fade of 0.5, around its middle. The 0.25
        // expected is 0.35 times about 0.71, not times a half, so it is the square of the loudness
        // that has halved.
        loudness.Add(Hear(0.1f));
        Hear(0.3f);
        loudness.Add(Hear(0.1f));

        // A tone with half the full range has a loudness of 0.35. For two different tones, the squares are added.
        float[] expected = [0.35f, 0.4f, 0.35f, 0, 0.35f, 0.25f, 0];
        // The second value comes from 0.35 and, at half volume, 0.18: the root of 0.125 + 0.031 is
        // about 0.4.
        Assert.All(expected.Zip(loudness), pair => Assert.Equal(pair.First, pair.Second, 0.02f));
    }

    [Fact]
    public void A_minimised_window_is_silent_until_it_comes_back()
    {
        Group("Low", "Effects", Tone(110, 2));
        Sound.Play("Low");
        foreach (var (isMinimized, loudness) in new[] { (true, 0), (false, 0.35f) })
        {
            ((HeadlessBackEnd)host.BackEnd).IsMinimized = isMinimized;
            // The host needs a step to notice the changed state of the window.
            host.Step();
            Hear(0.1f);
            Assert.Equal(loudness, Hear(0.2f), 0.02f);
        }
    }

    [Fact]
    public void A_snapshot_muffles_what_is_high()
    {
        Group("Low", "Effects", Tone(110, 2));
        Group("High", "Effects", Tone(3520, 2));
        // The cut-off lies between the two tones, so 110 passes almost unchanged and 3520 nearly
        // vanishes. The bus is found although its name is written in lower case.
        Mixer.Follow(new() { Buses = { new() { Name = "effects", CutOff = 500 } } }, 0.1f);
        Hear(0.2f);
        Sound.Play("Low");
        Hear(0.1f);
        Assert.Equal(0.34f, Hear(0.2f), 0.02f);
        Sound.Stop("Low");
        Sound.Play("High");
        Hear(0.1f);
        Assert.InRange(Hear(0.2f), 0, 0.02f);
    }

    [Fact]
    public void A_snapshot_sets_in_and_ends_without_a_click()
    {
        Group("Low", "Effects", Tone(110, 2));
        Sound.Play("Low");
        Hear(0.1f);
        // The steepest step of the plain tone is the measure for what follows, as a click would
        // show as a much larger step.
        var usual = steepest;
        // The first round brings the muffling in and the second takes it away, each within 0.01
        // seconds.
        foreach (var cutOff in (float[])[500, 0])
        {
            Mixer.Follow(new() { Buses = { new() { Name = "effects", CutOff = cutOff } } }, 0.01f);
            Hear(0.1f);
        }
        // The field only grows, so the lower limit holds by itself and the upper one is the real
        // check.
        Assert.InRange(steepest, usual, usual * 2);
    }

    [Fact]
    public void After_a_stall_of_the_output_its_effects_are_dropped_while_songs_and_loops_sound()
    {
        Group("Low", "Effects", Tone(110, 1));
        Group("Rain", "Effects", Tone(440, 1)).Loop = true;
        Playlist("Tune", 0, Tone(880, 1), Tone(440, 1));
        Sound.Play("Low");
        Mixer.DropMissed();
        // The tone would last a second, but as an effect that isn't a loop it is dropped before
        // its first sample.
        Assert.Equal(0, Hear(0.1f));
        Sound.Play("Rain");
        Mixer.DropMissed();
        Hear(0.1f);
        Assert.Equal(0.35f, Hear(0.1f), 0.02f);
        Sound.Stop("Rain");
        new SceneNode("PlaylistController").AddComponent<PlaylistController>().Start("Tune");
        Mixer.DropMissed();
        Hear(0.1f);
        Assert.Equal(0.35f, Hear(0.1f), 0.02f);
    }

    [Fact]
    public void Voices_end_by_the_clock_and_make_room_for_new_ones()
    {
        var group = Group("Click", "", Tone(440, 0.3f));
        group.Voices = 2;
        var ended = new List<int>();
        var first = Sound.Play("Click")!;
        // A second call in the same step starts nothing new and returns the voice that has just
        // begun.
        Assert.Same(first, Sound.Play("CLICK"));
        for (var i = 0; i < 3; i++)
        {
            var number = i;
            host.Step(0.05f);
            Sound.Play("Click")!.Finished += () => ended.Add(number);
        }
        Assert.Equal((false, true), (first.IsPlaying, Sound.IsPlaying("click")));
        // Only two voices may sound. The one numbered 1 pushed out the first, and number 2 pushed
        // out number 0, which tells its listener at once.
        Assert.Equal([0], ended);
        host.Step(0.3f);
        // Voices 1 and 2 have both run out within this step, and the newer one is told first.
        Assert.Equal([0, 2, 1], ended);
        Assert.False(Sound.IsPlaying("click"));
        Sound.Play("Click")!.Finished += () => throw new InvalidOperationException("a listener that fails");
        // The exception of the listener must neither leave the step nor keep the voice alive.
        host.Step(0.4f);
        Assert.False(Sound.IsPlaying("click"));
        Assert.Null(Sound.Play("Nothing of that name"));
    }

    [Fact]
    public void Rising_clips_climb_and_begin_again_after_silence()
    {
        var group = Group("Match", "", Tone(300, 0.1f), Tone(400, 0.2f), Tone(500, 0.4f));
        group.Order = ClipOrder.Rising;
        // The clips differ in length, which shows which one is playing.
        Assert.Equal([0.1f, 0.2f, 0.4f, 0.4f], Enumerable.Range(0, 4).Select(_ => Play(0.5f)));
        // The pause comes after the sound, so these 2 seconds affect only the next call, which
        // begins again with the shortest clip.
        Assert.Equal(0.4f, Play(2));
        Assert.Equal(0.1f, Play(0));

        float Play(float pause)
        {
            var voice = Sound.Play("Match")!;
            var length = 0f;
            while (voice.IsPlaying)
            {
                // The clock moves on by fixed steps, and the length is rounded at the end because
                // sums of 0.05 aren't exact.
                host.Step(0.05f);
                length += 0.05f;
            }
            host.Step(pause);
            return MathF.Round(length, 1);
        }
    }

    [Fact]
    public void Songs_follow_each_other_until_the_list_or_the_patience_ends()
    {
        Playlist("Two", 0.1f, Tone(300, 1), Tone(400, 1)).Loop = false;
        var music = new SceneNode("PlaylistController").AddComponent<PlaylistController>();
        var heard = new List<string>();
        music.SongChanged += (clip, song) => heard.Add($"{song.Name} ({clip})");
        music.SongEnded += name => heard.Add($"end of {name}");

        music.Choose("two");
        // Choosing a list doesn't start it.
        Assert.Null(music.CurrentClip);
        music.Start("Two");
        // These 2.5 seconds are enough for both songs of one second. As the list doesn't loop,
        // nothing follows.
        for (var i = 0; i < 25; i++) host.Step(0.1f);
        Assert.Equal(["Song 0 (clip0)", "end of Song 0", "Song 1 (clip1)", "end of Song 1"], heard);
        Assert.Null(music.CurrentClip);

        // Music that starts while the old one fades out must continue.
        music.PlayClip("Song 1");
        music.Stop(1);
        host.Step(0.5f);
        // A song can be asked for by its own name, as above, or by that of its clip.
        music.PlayClip("clip0");
        host.Step(0.4f);
        Assert.Equal("clip0", music.CurrentClip!.Name);
    }

    [Fact]
    public void A_fade_arrives_and_says_so_unless_new_music_ends_it()
    {
        Playlist("Tune", 0, Tone(440, 3));
        var music = new SceneNode("PlaylistController").AddComponent<PlaylistController>();
        var arrivals = 0;
        music.Start("Tune");
        music.FadeTo(0.5f, 0.2f, () => arrivals++);
        Hear(0.3f);
        // Half the volume gives half of 0.35.
        Assert.Equal(0.18f, Hear(0.1f), 0.02f);

        music.FadeTo(0, 1, () => arrivals++);
        Hear(0.5f);
        Assert.Equal(0.25f, music.Volume, 0.01f);
        music.Start("Tune");
        Hear(1);
        // Starting music ends the fade and restores the 0.5 from before it. The second callback is
        // never called, although the fade's full second has passed, so only the first arrival
        // counts.
        Assert.Equal((0.5f, 1), (music.Volume, arrivals));
    }

    [Fact]
    public void A_voice_that_is_stopped_in_its_delay_is_never_heard()
    {
        Group("Late", "", Tone(440, 1));
        var voice = Sound.Play("Late", 1, 0.2f)!;
        Hear(0.1f);
        voice.Stop();
        // The sound was due at 0.2 seconds, which lies within this time.
        Assert.Equal(0, Hear(0.3f));
    }

    [Fact]
    public void Nobody_waits_for_ever_for_a_voice_whose_set_has_gone()
    {
        var group = Group("Cheer", "", Tone(440, 0.3f));
        var ends = 0;
        Sound.Play("Cheer")!.Finished += () => ends++;
        EngineObject.DestroyNow(group.Node);
        // The voice outlives its group: it sounds to its end, and its listener is told once.
        Assert.Equal(0.35f, Hear(0.2f), 0.02f);
        Hear(0.3f);
        Assert.Equal(1, ends);
    }

    /// <summary>Runs the engine and returns the loudness of what is heard, as a root mean square.</summary>
    float Hear(float seconds)
    {
        var (sum, count) = (0.0, 0);
        // A hundredth of a second in samples, times two for left and right, which alternate.
        var block = new float[Mixer.Rate / 100 * 2];
        // Subtracting a half keeps rounding from adding or losing a block: 0.1 seconds gives 10
        // blocks whichever side of 10 the product falls.
        for (var i = 0; i < seconds * 100 - 0.5f; i++)
        {
            // Engine and mixer advance by the same 10 ms, so that fades and ends timed by the
            // clock match what is heard.
            host.Step(0.01f);
            Mixer.Mix(block, waits: true);
            foreach (var value in block) sum += value * value;
            // Only the left samples are compared. The last one is kept between blocks and calls,
            // so a jump at a border counts too.
            for (var j = 0; j < block.Length; j += 2)
            {
                steepest = Math.Max(steepest, Math.Abs(block[j] - last));
                last = block[j];
            }
            count += block.Length;
        }
        return (float)Math.Sqrt(sum / count);
    }

    static SoundGroup Group(string name, string bus, params AudioClip[] clips)
    {
        var group = new SceneNode(name).AddComponent<SoundGroup>();
        (group.Bus, group.Clips) = (bus, [.. clips]);
        return group;
    }

    static Playlist Playlist(string name, float crossFade, params AudioClip[] clips)
    {
        var list = new SceneNode(name).AddComponent<Playlist>();
        list.CrossFade = crossFade;
        for (var i = 0; i < clips.Length; i++)
        {
            // Tests tell the clips apart by these names, which replace what Tone has given them.
            clips[i].Name = $"clip{i}";
            list.Songs.Add(new() { Name = $"Song {i}", Clip = clips[i] });
        }
        return list;
    }

    /// <summary>Creates a clip with a sine wave of half the full range.</summary>
    static AudioClip Tone(float frequency, float seconds)
    {
        var samples = new short[(int)(seconds * 22050)];
        // The peak is half the range, so the loudness is 0.5 divided by the root of 2, about 0.35.
        for (var i = 0; i < samples.Length; i++) samples[i] = (short)(MathF.Sin(i * 2 * MathF.PI * frequency / 22050) * short.MaxValue / 2);
        using var file = new MemoryStream();
        using var writer = new BinaryWriter(file);
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 36 bytes of headers and two bytes for each
        // sample.
        writer.Write(36 + samples.Length * 2);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        // Format 1 is plain PCM, and the next value is the number of channels.
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(22050);
        // Bytes per second: 22050 samples of two bytes.
        writer.Write(44100);
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(samples.Length * 2);
        writer.Write(MemoryMarshal.AsBytes<short>(samples));
        // The task is already complete, so the clip doesn't wait for a file.
        return new(Task.FromResult<LoadedFile?>(new("tone.wav", file.ToArray())));
    }
}
