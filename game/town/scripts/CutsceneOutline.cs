using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Varnok;

/// <summary>What a scene leaves behind on one of the maps that it visits, read without playing it.</summary>
/// <param name="RegionId">Empty for what happens before the scene names a place.</param>
public sealed record CutsceneOutline(string RegionId, string Map, bool UnlocksRegion)
{
    public List<string> Cast { get; } = [];
    public List<PropChangeData> PropChanges { get; } = [];

    /// <summary>One outline for each visit, in their order; none for a scene without a row or a readable file.</summary>
    public static List<CutsceneOutline> Read(string cutsceneId)
    {
        if (GameDB.TownCutsceneTable.Find(cutsceneId) is not { } row) return [];
        if (ResourcesEx.LoadTextResource("Cutscene/TownCutscene/" + row.File) is not { Length: > 0 } text) return [];
        try
        {
            return Read(JObject.Parse(text)["Actions"] ?? new JArray());
        }
        catch (JsonException e)
        {
            EngineConsole.Error($"The scene {row.File} cannot be read: {e.Message}");
            return [];
        }
    }

    static List<CutsceneOutline> Read(JToken actions)
    {
        List<CutsceneOutline> visits = [new("", "", UnlocksRegion: false)];
        foreach (var action in actions)
        {
            string Text(string key) => (string?)action[key] ?? "";
            switch (Text("Type"))
            {
                case "Map":
                    visits.Add(new(Text("EpisodeId"), Text("Map"), UnlocksRegion: (bool?)action["PreventUnlock"] != true));
                    break;
                case "Spawn":
                    visits[^1].Cast.Add(Text("CharacterId"));
                    break;
                case "Prop":
                    visits[^1].PropChanges.AddRange(action["PropChangeDataList"]?.ToObject<List<PropChangeData>>() ?? []);
                    break;
            }
        }
        return visits;
    }
}
