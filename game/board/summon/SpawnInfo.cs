namespace Varnok;

/// <summary>What a generator of the stage file produces.</summary>
public class SpawnInfo
{
    public string Id = "";

    /// <summary>By weight; else step by step.</summary>
    public bool UseProbability;
    public List<SpawnElement> Elements = [];

    /// <summary>Steps until a looping programme begins anew.</summary>
    public int Length;
    public bool Loop;

    /// <summary>Shown on the generator; empty for none.</summary>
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

    /// <summary>Its weight, or the step at which it comes, from 1.</summary>
    public int Value = 1;
}
