namespace Engine;

/// <summary>A mix that the game can change over to: volume and cut-off for each bus.</summary>
public sealed class SoundSnapshot : DataAsset
{
    public List<BusSetting> Buses { get; set; } = [];
}

public sealed class BusSetting
{
    public string Name { get; set; } = "";
    public float Volume { get; set; } = 1;

    /// <summary>The frequency in Hertz above which sounds are muffled; 0 muffles nothing.</summary>
    public float CutOff { get; set; }
}
