using System.Collections;

namespace Workbench;

/// <summary>The steps that trouble the link to the server.</summary>
static class LinkSteps
{
    /// <summary>Cuts the link if there is one; what it logs from then on fails no play.</summary>
    public static void CutNow(PlayRunner play)
    {
        play.Excuse("TSEModule.", "[TSE] ");
        if (GameSystem.FindModule<TSEModule>() is { IsOpened: true } link) link.Cut();
    }

    /// <summary>The socket is lost, and the play goes on while the game repairs the session.</summary>
    [PlayStep("cut")]
    static PlayAction Cut(PlayLine line) => line.Bare(CutLink);

    static IEnumerator CutLink(PlayRunner play)
    {
        yield return play.Until(() => GameSystem.FindModule<TSEModule>() is { IsOpened: true }, "there is no link to cut");
        CutNow(play);
    }
}
