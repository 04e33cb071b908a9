namespace Workbench;

/// <summary>What plays can expect of the account, under the same names as in the head line "account".</summary>
static class AccountValues
{
    [PlayValue("coin")] static int Coin() => SyncResources.Coin;
    [PlayValue("star")] static int Star() => SyncResources.Star;
    [PlayValue("ticket")] static int EventTicket() => SyncResources.EventTicket;
    [PlayValue("rocket")] static int BoosterRnB() => SyncResources.BoosterRnB;
    [PlayValue("bomb")] static int BoosterBomb() => SyncResources.BoosterBomb;
    [PlayValue("cube")] static int BoosterCube() => SyncResources.BoosterCube;
    [PlayValue("eraser")] static int Eraser() => SyncResources.Eraser;
    [PlayValue("scissors")] static int Scissors() => SyncResources.Scissors;
    [PlayValue("hammer")] static int Hammer() => SyncResources.Hammer;
    [PlayValue("season-coin")] static int SeasonCoin() => SyncResources.SeasonCoin;
    [PlayValue("mannequin")] static int Mannequin() => SyncResources.Mannequin;
    [PlayValue("lives")] static int Lives() => Heart.CurrentState.Count;
    [PlayValue("batteries")] static int Batteries() => BatteryPack.CurrentCount;

    /// <summary>The number of reports that the server has not confirmed yet.</summary>
    [PlayValue("journal")]
    static int Journal() => SyncStorage.Requests.Count;
}
