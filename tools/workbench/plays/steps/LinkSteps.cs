using System.Collections;

namespace Workbench;

/// <summary>The steps that disturb the connection to the server.</summary>
static class LinkSteps
{
    /// <summary>Breaks the connection if there is one. What it logs from then on doesn't make the play fail.</summary>
    public static void CutNow(PlayRunner play)
    {
        play.Excuse("TSEModule.", "[TSE] ");
        if (GameSystem.FindModule<TSEModule>() is { IsOpened: true } link) link.Cut();
    }

    /// <summary>"cut": breaks the connection; the play goes on while the game repairs it.</summary>
    [PlayStep("cut")]
    static PlayAction Cut(PlayLine line) => line.Bare(CutLink);

    static IEnumerator CutLink(PlayRunner play)
    {
        yield return play.Until(() => GameSystem.FindModule<TSEModule>() is { IsOpened: true }, "there is no link to cut");
        CutNow(play);
    }
}
