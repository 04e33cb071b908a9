namespace Engine;

/// <summary>Volume and cut-off for each bus, taken on over some time.</summary>
public sealed class SoundSnapshot : DataAsset
{
    public List<BusSetting> Buses { get; set; } = [];
}

public sealed class BusSetting
{
    public string Name { get; set; } = "";
    public float Volume { get; set; } = 1;

    /// <summary>In Hertz; 0: nothing is cut off.</summary>
    public float CutOff { get; set; }
}
