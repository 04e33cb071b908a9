using System.Collections;

namespace Workbench;

/// <summary>
/// The head lines that prepare the player's account. They use the game's own reports, so they need no developers' rights and work with any
/// server.
/// </summary>
static class AccountLine
{
    const string STAGE = "stage", LIVES = "lives", BATTERIES = "batteries";

    static readonly Dictionary<string, ServerItemType> balances = new()
    {
        ["coin"] = ServerItemType.Coin,
        ["star"] = ServerItemType.Star,
        ["ticket"] = ServerItemType.EventTicket,
        ["rocket"] = ServerItemType.BoosterRocketAndButterfly,
        ["bomb"] = ServerItemType.BoosterBomb,
        ["cube"] = ServerItemType.BoosterCube,
        ["eraser"] = ServerItemType.Eraser,
        ["scissors"] = ServerItemType.Scissors,
        ["hammer"] = ServerItemType.Hammer,
        ["season-coin"] = ServerItemType.SeasonCoin,
        ["mannequin"] = ServerItemType.Mannequin,
    };

    static SyncReportModule Reports => GameSystem.FindModule<SyncReportModule>()!;

    /// <summary>"account stage=9 coin=899 lives=0": the player isn't new. Whatever isn't named is as in a new account.</summary>
    [PlayHeadLine("account")]
    static void Account(PlayLine line, PlayHead head)
    {
        var wanted = Read(line);
        head.IsQuiet = true;
        head.Prepare(play => Prepare(play, wanted));
    }

    /// <summary>"have coin=900 lives=0": changes the account in the middle of a play. Whatever isn't named stays.</summary>
    [PlayStep("have")]
    static PlayAction Have(PlayLine line)
    {
        var wanted = Read(line);
        return play => Prepare(play, wanted);
    }

    static Dictionary<string, int> Read(PlayLine line)
    {
        string[] names = [STAGE, LIVES, BATTERIES, .. balances.Keys];
        var wanted = new Dictionary<string, int>();
        foreach (var word in line.Words)
            if (word.Split('=') is not [var name, var text] || !names.Contains(name) || !int.TryParse(text, out var number)
                || number < (name == STAGE ? 1 : 0) || !wanted.TryAdd(name, number))
                throw line.Wants($"NAME=NUMBER, once each, of {string.Join(", ", names)}");
        return wanted;
    }

    /// <summary>"stage NUMBER": begins at that stage, but with a player who still meets everything that a new one does.</summary>
    [PlayHeadLine(STAGE)]
    static void Stage(PlayLine line, PlayHead head)
    {
        if (!int.TryParse(line.Rest, out var number) || number < 1) throw line.Wants("the number of a stage");
        head.Prepare(play => Prepare(play, new() { [STAGE] = number }));
    }

    static IEnumerator Prepare(PlayRunner play, Dictionary<string, int> wanted)
    {
        // Read before the stage is set, since the win that does so pays a star and tickets.
        var counts = balances.ToDictionary(pair => pair.Value, pair => wanted.GetValueOrDefault(pair.Key, SyncResources.GetCount(pair.Value)));
        if (wanted.TryGetValue(STAGE, out var stage) && stage != SyncResources.StageNumber) Win(stage - 1);
        foreach (var (type, count) in counts) SetBalance(type, count);
        if (wanted.TryGetValue(LIVES, out var lives) && Heart.Remove_Dev() && lives > 0) Heart.Charge(lives, 0, allowOverCharge: true);
        if (wanted.TryGetValue(BATTERIES, out var packs) && BatteryPack.Remove_Dev() && packs > 0) BatteryPack.Charge(packs, 0, allowOverCharge: true);
        yield return play.Until(() => Reports.IsJournalEmpty, "the server does not confirm the account");
    }

    public static void Win(int stage) => Reports.FinishStage(new() { Kind = StageKind.Main, StageNumber = stage }, isCleared: true,
        isGiveUp: false, objectiveProgress: 1, turnUsed: 0, turnLeft: 0, continueCount: 0, coinRewarded: 0, seasonCoinRewarded: 0, Heart.CurrentState);

    public static void SetBalance(ServerItemType type, int count)
    {
        var missing = count - SyncResources.GetCount(type);
        if (missing > 0) Reports.GainStoryReward("Play", [ServerItem.NewStackable(type, missing)]);
        if (missing < 0) Reports.UseItem([ServerItem.NewStackable(type, -missing)]);
    }
}
