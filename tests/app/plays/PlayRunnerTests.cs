namespace Tessaly.Tests;

public sealed class PlayRunnerTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("play").FullName;

    public void Dispose() => Directory.Delete(folder, true);

    /// <summary>No check knows the names that code asks for by a call; only plays come across them.</summary>
    [Theory]
    [InlineData("nothing", 0)]
    [InlineData("sprite", 1)]
    [InlineData("template", 1)]
    [InlineData("sound", 1)]
    [InlineData("text", 1)]
    public void A_play_that_missed_something_fails(string missed, int code)
    {
        var script = Path.Combine(folder, "play.txt");
        File.WriteAllText(script, "wait 1");
        var options = Launch.GameOptions(["--headless", "--data", folder]);
        options.AssetsFolder = ContentTests.Assets;
        using var host = new EngineHost(options);
        host.LoadFirstScene("Main");
        var play = PlayRunner.Start(PlayScript.Read(script));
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
}
