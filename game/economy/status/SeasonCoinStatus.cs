/*
 * Shows the season coin balance in the status bar and answers a click with an explanation.
 */
using System.Collections;

namespace Varnok;

/// <summary>Counts the coins of the running season.</summary>
public class SeasonCoinStatus() : BalanceStatus(ServerItemType.SeasonCoin)
{
    [SceneObject("UIRoot/PlayerStatusCanvas/ScoinStatus")] public override RectTransform RectTr { get; set; } = null!;
    public override StatusType StatusType => StatusType.SeasonCoin;
    public int SeasonCoinValue => Value;

    [Handler("PlayerStatusCanvas/ScoinStatus", ChoreScheme.SingleManaged)]
    IEnumerator Handler(InputAssistant.Clicked msg)
    {
        // AcceptClick runs first, so a visible counter plays its sound and announces the click
        // even during the tutorial; only the dialog is held back.
        if (AcceptClick() && !TownTutorial.IsRunning()) yield return Explain("UI/SeasonDescDialog", HELP_OPTIONS);
    }
}
