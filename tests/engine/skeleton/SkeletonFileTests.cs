/*
 * Checks how skeletons and their clips are read from JSON, from the files on disk to a posed bone.
 * The constructor starts collecting console lines, creates a host on a temporary folder and writes
 * a skeleton, a good clip and a broken one there. The tests load by name and look at both the data
 * and the collected lines, since problems are reported there and not thrown.
 */
namespace Engine.Tests;

public sealed class SkeletonFileTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("skeleton").FullName;
    readonly EngineHost host;
    readonly List<string> lines = [];

    public SkeletonFileTests()
    {
        EngineConsole.LineWritten += Keep;
        var options = new HostOptions { Headless = true, PersistentFolder = folder };
        options.ContentFolders.Add(folder);
        host = new(options);
        File.WriteAllText(Path.Combine(folder, "Cat.json"), """
            {
              "bones": [{"name": "root", "parent": null, "x": 0, "y": 0, "rotation": 0, "scaleX": 1, "scaleY": 1},
                        {"name": "tail", "parent": "root", "x": 1, "y": 2, "rotation": 90, "scaleX": 1, "scaleY": 1}],
              "slots": [{"name": "clipping", "bone": "root", "attachment": null, "color": "FFFFFFFF"},
                        {"name": "tail", "bone": "tail", "attachment": "tail", "color": "FF0000FF"}],
              "clipping": {"half": {"slot": "clipping", "bone": "root", "until": null, "points": [[0, 0], [1, 0], [1, 1]]}},
              "skins": {"Striped": {"tail": {"tail": {"image": "Cat/tail", "box": [1, 2, 3, 1]}}}}
            }
            """);
        File.WriteAllText(Path.Combine(folder, "wag.json"), """
            {"name": "wag", "duration": 1, "loop": true, "events": [], "slots": {"tail": {"attachment": []}},
             "bones": {"tail": {"scale": [], "rotate": [{"time": 0, "value": 0, "curve": "out"}, {"time": 1, "value": 40}]}}}
            """);
        // The text breaks off inside an object, so it can't be parsed.
        File.WriteAllText(Path.Combine(folder, "broken.json"), """{"name": "broken", "bones": {"tail": """);
    }

    public void Dispose()
    {
        host.Dispose();
        // The event is static and would otherwise keep this object and go on calling it after the
        // test.
        EngineConsole.LineWritten -= Keep;
        Directory.Delete(folder, true);
    }

    void Keep(string text, string stackTrace, LineKind kind) => lines.Add(text);

    [Fact]
    public void A_broken_clip_is_left_out_and_the_rest_moves()
    {
        var cat = new Skeleton(SkeletonFile.Load("Cat", ["wag", "broken"])!);
        Assert.StartsWith("broken: ", Assert.Single(lines));
        // The clipping shape isn't part of a skin in the file, so it is found in the default one,
        // under slot 0.
        Assert.NotNull(cat.Data.DefaultSkin.Find(0, "half"));

        // The skin is set first, because the setup pose looks up each slot's attachment in it.
        cat.Skin = cat.Data.FindSkin("Striped")!;
        cat.SetSlotsToSetupPose(true);
        // The picture is where the file says, even though the bone is turned.
        var picture = Assert.IsType<PictureAttachment>(cat.FindSlot("tail")!.Attachment);
        // The corner is stored relative to the bone. The bone's matrix must bring it back to the
        // first two numbers of the box.
        var corner = Vector2.Transform(picture.Corner, cat.FindBone("tail")!.World);
        Assert.Equal((1, 2), (MathF.Round(corner.X, 4), MathF.Round(corner.Y, 4)));

        var track = new SkeletonTrack(cat);
        track.Play(cat.Data.FindClip("wag")!, false).Time = 0.5f;
        track.Pose();
        // The bone rests at 90 degrees and the clip's value is added. Half way, the curve "out"
        // has covered three quarters of the 40 degrees, which is 30.
        Assert.Equal(90 + 30, cat.FindBone("tail")!.Rotation, 3);
    }

    /// <summary>
    /// The tuple is evaluated from left to right, so the lines are counted after the load.
    /// </summary>
    [Fact]
    public void A_skeleton_that_is_not_there_is_one_line() => Assert.Equal((null, 1), (SkeletonFile.Load("Dog", []), lines.Count));
}
