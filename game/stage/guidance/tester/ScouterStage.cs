namespace Varnok;

/// <summary>A stage in a run of the tester, and how it is played.</summary>
/// <param name="Name">The id of a stage in the table, or the name or path of a file.</param>
public record ScouterStage(string Name, bool IsId, string Difficulty)
{
    /// <summary>The help for this stage; null to keep the current settings.</summary>
    public Assist? DA { get; init; }

    /// <summary>The numbers of the boosters to use, such as "1+3".</summary>
    public string Booster { get; init; } = "";

    /// <summary>The numbers of rockets, butterflies, bombs and cubes that are on the board from the start, such as "2#0#1".</summary>
    public string Powerup { get; init; } = "";

    /// <summary>Whether the file is read from the disk instead of the game's resources.</summary>
    public bool IsOnDisk { get; init; }

    /// <summary>When players who fall behind get an easier tier, and by how many steps. The first two values are in percent.</summary>
    public record struct Assist(int Check, int Progress, int TierStep);

    public StagePlayInfo CreatePlayInfo()
    {
        var info = IsId ? StagePlayInfo.CreateWithId(Name) : StagePlayInfo.CreateWithFileName(Name, IsOnDisk);
        info.LoadFromHdd = IsOnDisk;

        // The boosters aren't taken from the player's stock.
        var slots = Booster.Split('+');
        info.UseBooster1 = info.InfiniteBooster1 = slots.Contains("1");
        info.UseBooster2 = info.InfiniteBooster2 = slots.Contains("2");
        info.UseBooster3 = info.InfiniteBooster3 = slots.Contains("3");
        info.Rocket = PowerupAt(0);
        info.Butterfly = PowerupAt(1);
        info.Bomb = PowerupAt(2);
        info.Cube = PowerupAt(3);
        return info;
    }

    int PowerupAt(int index) => int.TryParse(Powerup.Split('#').ElementAtOrDefault(index), out var count) ? count : 0;
}
