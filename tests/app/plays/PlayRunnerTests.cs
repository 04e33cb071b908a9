namespace Tessaly.Tests;

public sealed class PlayRunnerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("play").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>Checks don't find every name that code asks for, so a play has to fail when one is missing.</summary>
    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("sprite", 1)]
    [InlineData("template", 1)]
    [InlineData("sound", 1)]
    [InlineData("text", 1)]
    public void A_play_that_missed_something_fails(string missed, int code)
    {
        using var host = Start("wait 1", out var play);
        for (var frame = 0; frame < 30; frame++) host.Step();

        switch (missed)
        {
            case "sprite": Resources.Load<Sprite>("Nowhere"); break;
            case "template": TemplatePool.Spawn("Nowhere"); break;
            case "sound": SoundModule.PlaySound("Nowhere"); break;
            case "text": I18N.GetText("nowhere"); break;
        }
        Assert.Equal(code, play.Judge(host.Run()));
    }

    /// <summary>If a frame takes two seconds, game time advances by only a tenth of a second.</summary>
    [Fact]
    public void A_play_has_patience_with_a_slow_machine()
    {
        using var host = Start("until TitleCanvas/TownButton", out var play);
        for (var frame = 0; frame < 60; frame++) host.Step(2);
        Assert.Equal(0, play.Judge(host.Run()));
    }

    EngineHost Start(string steps, out PlayRunner play)
    {
        var script = Path.Combine(folder, "play.txt");
        File.WriteAllText(script, steps);
        var options = Launch.GameOptions(["--headless", "--data", folder]);
        options.AssetsFolder = ContentTests.Assets;
        var host = new EngineHost(options);
        host.LoadFirstScene("Main");
        play = PlayRunner.Start(PlayScript.Read(script));
        return host;
    }
}
