namespace Varnok;

/// <summary>What a cutscene leaves behind on one of the maps that it visits, read without playing it.</summary>
/// <param name="RegionId">The region; empty for what happens before the script names one.</param>
public sealed record CutsceneOutline(string RegionId, string Map, bool UnlocksRegion)
{
    public List<string> Cast { get; } = [];
    public List<PropChangeData> PropChanges { get; } = [];

    /// <summary>Returns one outline for each visit, in their order. The list is empty for a cutscene without a row.</summary>
    public static List<CutsceneOutline> Read(string cutsceneId)
    {
        if (TownCutsceneData.Load(cutsceneId) is not { } script) return [];
        List<CutsceneOutline> visits = [new("", "", UnlocksRegion: false)];
        foreach (var action in script.GetActionList())
            switch (action)
            {
                case TownCutsceneMapAction map:
                    visits.Add(new(map.EpisodeId, map.Map, UnlocksRegion: !map.PreventUnlock));
                    break;
                case TownCutsceneSpawnAction spawn:
                    visits[^1].Cast.Add(spawn.CharacterId);
                    break;
                case TownCutscenePropAction props:
                    visits[^1].PropChanges.AddRange(props.PropChangeDataList);
                    break;
            }
        return visits;
    }
}
