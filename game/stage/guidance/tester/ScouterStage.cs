namespace Varnok;

/// <summary>A stage of a tester's run, and how it is to be played.</summary>
/// <param name="Name">An id of the stage table, or the name or path of a file.</param>
public record ScouterStage(string Name, bool IsId, string Difficulty)
{
    /// <summary>None leaves the options of the assist as they are.</summary>
    public Assist? DA { get; init; }

    /// <summary>The slots that are used, such as "1+3".</summary>
    public string Booster { get; init; } = "";

    /// <summary>How many rockets, butterflies, bombs and cubes lie on the board, such as "2#0#1".</summary>
    public string Powerup { get; init; } = "";

    /// <summary>A file on the disk wins over the game's own of that name.</summary>
    public bool IsOnDisk { get; init; }

    /// <summary>When a player who is behind gets easier colours; the first two are percent.</summary>
    public record struct Assist(int Check, int Progress, int TierStep);

    public StagePlayInfo CreatePlayInfo()
    {
        var info = IsId ? StagePlayInfo.CreateWithId(Name) : StagePlayInfo.CreateWithFileName(Name, IsOnDisk);
        info.LoadFromHdd = IsOnDisk;

        // Nothing is taken from what the player owns.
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
