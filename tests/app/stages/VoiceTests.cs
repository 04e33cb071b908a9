/*
 * Plays voice lines of the partner in a running stage and reads back from SoundModule which clips
 * sound. The base class boots the game and Enter brings it into the stage; Heard then turns the
 * playing clips into one string to compare.
 */
namespace Tessaly.Tests;

/// <summary>Tests which of the partner's lines are heard.</summary>
public sealed class VoiceTests : FinishingStage
{
    static readonly string[] lines = ["Wow", "Yes", "LetsGo"];

    static string Heard => string.Join(' ', lines.Where(line => SoundModule.IsPlaying("Vox_Ziriz_" + line)));

    [Fact]
    public void A_line_gives_way_to_the_next_and_stays_out_beside_an_important_one_and_after_the_end()
    {
        Enter(12);
        game.Frames(200);
        StageDirectorModule.PlayVoice("Wow");
        Assert.Equal("Wow", Heard);
        StageDirectorModule.PlayVoice("Yes");
        Assert.Equal("Yes", Heard);
        // This line silences stoppable ones for a while, so the Wow after it is not heard.
        StageDirectorModule.PlayVoice("LetsGo", stoppable: false, muteStoppable: 3);
        StageDirectorModule.PlayVoice("Wow");
        Assert.Equal("LetsGo", Heard);

        // Lets LetsGo fade out first, so the silence below comes from VoiceMute alone.
        game.Frames(200);
        GameSystem.FindModule<StageDirectorModule>()!.VoiceMute = true;
        StageDirectorModule.PlayVoice("Wow");
        Assert.Equal("", Heard);
        StageDirectorModule.PlayVoice("Yes", force: true);
        Assert.Equal("Yes", Heard);
    }
}
