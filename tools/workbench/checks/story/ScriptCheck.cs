/*
 * Checks the scripts that the cutscene and interaction tables name, and afterwards the story they
 * tell. ReadScene and ReadInteraction both use Read to fill a script object and to compare it with
 * its file, then look up the names in it. Faults are reported at the table row that led to the
 * script. Run collects the filled scripts and hands them to StoryWalk once all are read.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Workbench;

/// <summary>Reads every scene and interaction as the game does, looks up all that they name, and then plays the story.</summary>
sealed class ScriptCheck(TableProblems problems, AuthoredNodes nodes)
{
    static readonly string[] townSoundSets = ["Scenes/DefaultSounds", "DLC/CommonSoundGroups", "DLC/TownSoundGroups"];

    readonly HashSet<string> townSounds =
        [.. nodes.All<SoundGroup>().Where(found => townSoundSets.Contains(found.Resource)).Select(found => found.Component.Name)];

    [ChecksTables]
    public static void Run(TableProblems problems, AuthoredNodes nodes)
    {
        var check = new ScriptCheck(problems, nodes);
        var scenes = new Dictionary<string, List<TownCutsceneAction>>();
        foreach (var row in GameDB.TownCutsceneTable.Rows) scenes[row.Id] = check.ReadScene(row);
        // Kept by file, as several rows may name the same one. It is read for the first of them,
        // so its faults appear at that row. The filter runs lazily, after the file before has been
        // stored, so a file listed twice in one row is also read once.
        var interactions = new Dictionary<string, TownInteractionData>();
        foreach (var row in GameDB.TownInteractionTable.Rows)
            foreach (var file in row.File.Where(file => !interactions.ContainsKey(file)))
                interactions[file] = check.ReadInteraction(row, file);
        // Comes last because StoryWalk takes interactions[file] without asking whether it is
        // there. Each file of each row must have its entry by now, even if it couldn't be read.
        new StoryWalk(problems, scenes, interactions).Run();
    }

    static void Read<TAction, TType>(TableProblems.Row at, string resource, ScriptData<TAction, TType> script)
        where TAction : ScriptAction where TType : struct, Enum
    {
        if (!Resources.Exists(resource, typeof(TextResource)))
        {
            at.Expect(condition: false, $"there is no script {resource}");
            return;
        }
        var text = ResourcesEx.LoadTextResource(resource);
        if (script.TryRead(text) is { } damage)
        {
            at.Expect(condition: false, $"{resource} cannot be read: {damage}");
            return;
        }

        // The game reads an unknown name as the first of its kind, and a value of the wrong type as none. Written again, both differ.
        var understood = JObject.Parse(script.ToJson());
        // Goes through the values of the file and asks for the same path in the script as written
        // again; a path that is missing there is passed over. Values are compared as text, so 1
        // and 1.0, or null and "", count as equal, while a 5 that comes back as 0 is reported.
        foreach (var value in JObject.Parse(text).Descendants().OfType<JValue>())
            if (understood.SelectToken(value.Path) is JValue read)
                at.Expect($"{read}" == $"{value}", $"{resource}, {value.Path}: {value.ToString(Formatting.None)} is read as {read.ToString(Formatting.None)}");
    }

    static void CheckLine(TableProblems.Row at, string content, CharacterSpeech.ContentType type)
    {
        // Only content of type Id is a key of the text table; for the other types nothing is
        // looked up.
        if (type == CharacterSpeech.ContentType.Id) at.Refers("Content", content, GameDB.TextTable.Contains);
    }

    static void CheckOffer(TableProblems.Row at, RewardInfo? offer)
    {
        // An id that isn't in the table gives null, which is neither of the two kinds, so it is a
        // fault as well. Other rewards, or none, pass.
        if (offer is ClothRewardInfo clothes)
            at.Refers("RewardClothes", clothes.RewardClothes, id => GameDB.CharacterPartsTable.Find(id)?.PartKind is PartKind.Jacket or PartKind.Pants);
    }

    List<TownCutsceneAction> ReadScene(TownCutsceneRow row)
    {
        var at = problems.At("CSV/TownCutscene/TownCutscene", row.Id);
        var script = new TownCutsceneData();
        Read(at, "Cutscene/TownCutscene/" + row.File, script);
        foreach (var action in script.GetActionList()) CheckNames(at, action);
        return script.GetActionList();
    }

    TownInteractionData ReadInteraction(TownInteractionRow row, string file)
    {
        var at = problems.At("CSV/TownInteraction/TownInteraction", row.Id);
        var script = new TownInteractionData();
        Read(at, "Cutscene/TownInteraction/" + file, script);
        at.Refers("CharacterId", TownInteraction.GetAllCharacterIds(script), GameDB.CharacterTable.Contains);
        foreach (var speech in script.GetActionList().OfType<TownInteractionSpeechAction>()) CheckLine(at, speech.Content, speech.ContentType);
        return script;
    }

    void CheckNames(TableProblems.Row at, TownCutsceneAction action)
    {
        at.Refers("CharacterId", action.GetCharacterIdOrEmpty(), GameDB.CharacterTable.Contains);
        switch (action)
        {
            case TownCutsceneSpeechAction speech:
                CheckLine(at, speech.Content, speech.ContentType);
                CheckSound(at, speech.SoundName);
                at.Refers("QuestId", speech.QuestId, GameDB.QuestTable.Contains);
                break;
            case TownCutsceneSoundAction sound:
                CheckSound(at, sound.SoundName);
                break;
            case TownCutsceneMapAction map:
                CheckSound(at, map.SoundName);
                // Looked up among the regions, since StoryWalk opens the map with EpisodeId as the
                // region's id.
                at.Refers("EpisodeId", map.EpisodeId, GameDB.RegionTable.Contains);
                at.Refers("NoticeTextKey", map.NoticeTextKey, GameDB.TextTable.Contains);
                break;
            case TownCutsceneTransitionAction pause:
                at.Refers("NoticeTextKey", pause.NoticeTextKey, GameDB.TextTable.Contains);
                at.Refers("Illustrations", pause.Illustrations, path => Resources.Exists(path, typeof(Sprite)));
                break;
            case TownCutsceneRewardAction reward:
                CheckOffer(at, reward.RewardInfo);
                break;
            case TownCutsceneDisguiseAction disguise:
                CheckOffer(at, disguise.ClothRewardInfo);
                break;
        }
    }

    /// <summary>
    /// An empty name passes, as an action needn't have a sound.
    /// </summary>
    void CheckSound(TableProblems.Row at, string name) =>
        at.Expect(name.Length == 0 || townSounds.Contains(name), $"the sound {name} is not loaded in the town");
}
