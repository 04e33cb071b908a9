/*
 * Checks that the screens fit their windows, without opening a real one. CheckLayout.Problems
 * names what does not fit: the first test wants an empty list for the game's screens, the second
 * plants a screen with known faults to prove that the check finds them. The third measures two
 * backdrops in a Showroom. All start from Options, which makes a new object at each call, so a
 * test can change its own freely.
 */
namespace Tessaly.Tests;

public sealed class LayoutTests : IDisposable
{
    /// <summary>
    /// Serves as the folder for the game's own data and, in the test with the planted screen, also
    /// as a source of content.
    /// </summary>
    readonly string folder = Directory.CreateTempSubdirectory("layout").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    [Fact]
    public void Every_screen_fits_in_every_language_and_window()
    {
        var problems = CheckLayout.Problems(Options());
        Assert.True(problems.Count == 0, string.Join('\n', problems));
    }

    [Fact]
    public void What_does_not_fit_in_a_new_screen_is_named_and_nothing_else()
    {
        Directory.CreateDirectory(Path.Combine(folder, "UI"));
        // Most nodes have one fault each. Two must not be reported: Eased, which only starts at a
        // tenth of its size, and FarDown, which lies far outside but within a scrolling list.
        // Hidden is inactive and must be reported all the same.
        File.WriteAllText(Path.Combine(folder, "UI/Planted.xml"), """
            <Node name="Planted" stretch="true">
              <Use template="UI/Kit/Label" name="Broken" size="110 80"><UILocalize textId="title_settings"/></Use>
              <Use template="UI/Kit/Label" name="Hidden" size="40 40" active="false"><Text text="Far too wide" horizontal="RunOn"/></Use>
              <Use template="UI/Kit/Label" name="High" size="100 30"><Text text="one more line than fits"/></Use>
              <Use template="UI/Kit/GreenButton" name="Left" pos="-600 0"/>
              <Use template="UI/Kit/GreenButton" name="Rim" size="140 88"><Node path="Text" offsets="0 14 0 4"><Text text="To the edge"/></Node></Use>
              <Use template="UI/Kit/Label" name="Shrunk" size="60 16"><Text text="Tiny words" bestFit="true" minSize="6"/></Use>
              <Use template="UI/Kit/GreenButton" name="Top" pos="0 350"/>
              <Use template="UI/Kit/GreenButton" name="Eased"><EaseIn fromScale="0.1"/><Node path="Text"><Text text="Fine"/></Node></Use>
              <Node name="List"><ScrollRect/><Use template="UI/Kit/GreenButton" name="FarDown" pos="0 -2000"/></Node>
            </Node>
            """);
        var options = Options();
        options.ContentFolders.Add(folder);
        // Keeps the planted screen only, as the game's own screens are the concern of the test
        // above.
        var planted = CheckLayout.Problems(options).Where(problem => problem.StartsWith("UI/Planted", StringComparison.Ordinal));
        // Whether the word also breaks in other languages depends on their fonts.
        var ofWord = planted.ToLookup(problem => problem.Contains("/Broken: "));

        Assert.Contains(ofWord[true], problem => problem.EndsWith("breaks inside a word (DE at 4:3, 14:9, half a screen, 21:9)", StringComparison.Ordinal));
        // Collection wants exactly these findings in this order, so one too many fails as well.
        // Left is named twice because its finding at 14:9 is separate from the one shared by 4:3
        // and half a screen.
        Assert.Collection(
            ofWord[false],
            problem => Assert.Matches("/Hidden: .* wide in a box of 40", problem),
            problem => Assert.Matches("/High: .* high in a box of 30", problem),
            problem => Assert.Matches(@"/Left: .* out of the window .* at 14:9\)", problem),
            problem => Assert.Matches(@"/Left: .* out of the window .* at 4:3, half a screen\)", problem),
            problem => Assert.Matches("/Rim/Text: .* on the rim", problem),
            problem => Assert.Matches("/Shrunk: .* too small to read", problem),
            problem => Assert.Matches(@"/Top: .* out of the window .* at 14:9, 21:9\)", problem));
    }

    /// <summary>
    /// One window is taller than wide, one is 16:9 and one is wider than 21:9, so a backdrop has to
    /// cover both in height and in width.
    /// </summary>
    [Theory]
    [InlineData(960, 1080), InlineData(1280, 720), InlineData(3440, 1340)]
    public void The_backdrops_of_miles_and_credits_cover_the_window(int width, int height)
    {
        var options = Options();
        options.Width = width;
        options.Height = height;
        // Built only after the size is set, since the room gets its window from these options.
        using var room = new Showroom(options);
        foreach (var (name, path) in ((string, string)[])[("UI/RunwayMileageDialog", "Hall/Backdrop"), ("Main/BGMPlayerCanvas", "Backdrop/Street")])
        {
            var screen = room.Show(room.Screens.Single(screen => screen.Name == name), LangCode.EN);
            // Takes the window's bounds in the backdrop's own coordinates, where they can be
            // compared with its Rect whatever the scale. Edges that just meet count as covered.
            var window = RectUtility.BoundsIn(room.Window, screen.Transform.FindChildByPath(path)!);
            var picture = screen.Transform.FindChildByPath<RectTransform>(path)!.Rect;
            Assert.True(picture.xMin <= window.Min.X && picture.xMax >= window.Max.X, name);
            Assert.True(picture.yMin <= window.Min.Y && picture.yMax >= window.Max.Y, name);
        }
    }

    HostOptions Options()
    {
        var options = new HostOptions { Headless = true, AssetsFolder = Launch.Assets, MoreAssetsFolders = { Launch.OwnAssets }, PersistentFolder = folder };
        options.Assemblies.AddRange(Launch.Assemblies);
        return options;
    }
}
