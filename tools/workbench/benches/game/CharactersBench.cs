/*
 * Fills the scene "Characters" with twenty figures built in code, after removing the scene's own
 * Outfits node, and measures 600 frames with their draw calls and textures. The index of a figure
 * alone decides its rig, clip, place and costume, so the crowd is composed alike in each run. Then
 * the costume change of the first figure is timed by itself, and the figures are cleaned up before
 * the host is disposed.
 */
namespace Workbench;

/// <summary>Measures a crowd in the town: twenty figures in different outfits that overlap, and the dressing of one.</summary>
[Bench("characters", "twenty dressed figures")]
static class CharactersBench
{
    const int Figures = 20, Frames = 600;

    public static int Run(Arguments arguments)
    {
        using var host = new EngineHost(Launch.GameOptions(arguments));
        host.LoadFirstScene("Characters");
        host.Step();
        EngineObject.Destroy(SceneNode.Find("Outfits"));

        string[] rigs = ["ziriz", "vudivu", "pomma", "hobb", "nilo", "fenn", "marina", "kayla", "riruva"];
        string[] clips = ["standing", "walk", "talking1", "clapping_loop", "standing2", "speaking1", "joy1"];
        var crowd = new CompositeRigCharacter[Figures];
        // Remainders spread the variety: figure 5 is "fenn" with "speaking1" at x = -5.7 + 3.0 =
        // -2.7 and y = 0.6 - 1.1 = -0.5, in sorting order 1.
        for (var i = 0; i < Figures; i++)
        {
            var figure = crowd[i] = new();
            figure.Setup(null, RigSkeletonType.Animation);
            (figure.Tr.LocalPosition, figure.Tr.LocalScale) = (new(-5.7f + i * 0.6f, 0.6f - i % 4 * 1.1f, 0), new(0.22f));
            figure.SortingOrder = i % 4;
            figure.ApplyRow(RigDB.GetRow(rigs[i % rigs.Length]));
            Dress(figure, i);
            figure.Play(clips[i % clips.Length], loop: true);
        }
        BenchLine.Frames(host, Frames, $"{Figures} dressed figures", 1.5);
        BenchLine.Print("draw calls", FrameStats.DrawCalls, "", 20.5);
        BenchLine.Textures("of the crowd", null);

        var turn = 0;
        BenchLine.Print("dressing one", BenchLine.Milliseconds(101, () =>
        {
            // The counter lives outside the lambda, so successive runs alternate between two
            // jackets and none asks for the one already worn.
            crowd[0].SetCostume(new(CostumeItemType.Jacket, "ziriz", turn++ % 2 == 0 ? "f_jacket_02" : "f_jacket_03"));
            crowd[0].Apply();
        }), "ms", 1);
        foreach (var figure in crowd) figure.Cleanup();
        return 0;
    }

    /// <summary>Dresses a figure, so that the crowd shows the whole wardrobe of its body.</summary>
    static void Dress(CompositeRigCharacter figure, int number)
    {
        var wardrobe = RigDB.GetRow(figure.GetBodyType() == BodyType.Female ? "ziriz" : "vudivu");
        // The remainder wraps around a short list: number 7 of 5 jackets takes index 2. The lists
        // must not be empty, as a remainder by zero throws.
        figure.SetCostume(new(CostumeItemType.Jacket, wardrobe.Id, wardrobe.UsableJackets[number % wardrobe.UsableJackets.Count]));
        figure.SetCostume(new(CostumeItemType.Pants, wardrobe.Id, wardrobe.UsablePants[number % wardrobe.UsablePants.Count]));
        figure.SetCostume(new(CostumeItemType.Cosmetic, wardrobe.Id, wardrobe.Cosmetics[number % wardrobe.Cosmetics.Count].Id));
        figure.Apply();
    }
}
