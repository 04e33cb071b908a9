namespace Varnok;

/// <summary>The programme of a generator in a stage file: which pieces it makes.</summary>
public class SpawnInfo
{
    public string Id = "";

    /// <summary>True when the kinds are drawn by weight, false when they come step by step.</summary>
    public bool UseProbability;
    public List<SpawnElement> Elements = [];

    /// <summary>The number of steps after which a looping programme starts again.</summary>
    public int Length;
    public bool Loop;

    /// <summary>The picture on the generator; empty for none.</summary>
    public string SpriteName = "";

    public void CopyFrom(SpawnInfo other)
    {
        (Id, UseProbability, Length, Loop, SpriteName) = (other.Id, other.UseProbability, other.Length, other.Loop, other.SpriteName);
        Elements = [.. other.Elements.Select(element => new SpawnElement { SpawnTile = element.SpawnTile, Value = element.Value })];
    }
}

public class SpawnElement
{
    public SpawnTile SpawnTile;

    /// <summary>The weight of the kind, or the step in which it comes, counted from 1.</summary>
    public int Value = 1;
}
