/*
 * Rehearses the scenes on paper to find actions that couldn't happen as written, such as a walk
 * with no way or a turn towards someone absent. Run plays the opening and then each episode, where
 * WalkOn tries every open quest as the next one and calls itself with a copy of the story. Play
 * and Interact act on maps from Open and pass faults to Tell. Loaded worlds are shared by all
 * branches, so what scenes change is kept in PaperStory instead.
 */
namespace Workbench;

/// <summary>
/// Plays the story without showing it, in every order in which a player can do its quests. Between quests it also plays whatever may come
/// at any time: the scenes of events, and interactions.
/// </summary>
sealed class StoryWalk(TableProblems problems, Dictionary<string, List<TownCutsceneAction>> scenes, Dictionary<string, TownInteractionData> interactions)
{
    const string OPENING = "tc_st01e01s00";

    readonly Dictionary<string, TownWorld?> worlds = [];
    /// <summary>
    /// What remains without the opening and the scenes that quests name, so a scene that a quest
    /// takes up no longer plays at other times.
    /// </summary>
    readonly List<string> eventScenes =
        [.. scenes.Keys.Except([OPENING, .. GameDB.QuestTable.Rows.SelectMany(quest => quest.UnlockCutscene.Concat(quest.ClearCutscene))])];

    /// <summary>The faults that were reported, since many orders of quests lead to the same one.</summary>
    readonly HashSet<(string Id, string Fault)> told = [];

    public void Run()
    {
        var story = new PaperStory();
        Play(OPENING, story);
        foreach (var episode in GameDB.QuestTable.Rows.GroupBy(quest => (quest.ChapterNum, quest.EpisodeNum)).OrderBy(episode => episode.Key))
        {
            var ends = new OrderedDictionary<string, PaperStory>();
            // Quests of default groups are walked together, while each other group is a walk of
            // its own from the same start. The ends are shared, so groups that leave different
            // towns are reported just like different orders.
            foreach (var variant in episode.GroupBy(quest => QuestGroupModule.IsDefaultQuestGroup(quest.QuestGroupId) ? "" : quest.QuestGroupId))
                WalkOn(story, left: [.. variant], announced: [], visited: [], ends);
            if (ends.Count > 1) Tell("Quest", episode.First().Id, "how its episode leaves the town depends on the order of the quests");
            if (ends.Count > 0) story = ends.GetAt(0).Value;
        }
    }

    static string? Rehearse(TownCutsceneAction action, PaperMap map, PaperStory story)
    {
        if (action is TownCutsceneSpawnAction spawn)
        {
            if (map.Cast.ContainsKey(spawn.CharacterId)) return null;
            if (!spawn.PreventUnlock) story.MoveIn(map.RegionId, spawn.CharacterId);
            return map.Place(spawn.CharacterId, new(spawn.Position));
        }
        if (NeededBy(action).FirstOrDefault(who => who.Length > 0 && !map.Cast.ContainsKey(who)) is { } absent) return $"{absent} is not there";
        // ConvertAll makes all the changes of a prop action before Find picks the first fault, so
        // one bad change doesn't keep the others out of the story.
        return action switch
        {
            TownCutsceneMoveAction { NoAnim: true } jump => map.Place(jump.CharacterId, new(jump.MoveTo)),
            TownCutsceneMoveAction move => map.Walk(move.CharacterId, new(move.MoveTo)),
            TownCutscenePropAction props => props.PropChangeDataList.ConvertAll(map.Change).Find(fault => fault != null),
            _ => null
        };
    }

    static List<string> NeededBy(TownCutsceneAction action) => action switch
    {
        TownCutsceneDirectionAction turn => [turn.CharacterId, turn.TargetCharacter],
        TownCutsceneCameraAction camera => [camera.TargetCharacter, .. camera.ConversationTargets],
        TownCutsceneRewardAction reward => [reward.GetCharacterId()],
        _ => [action.GetCharacterIdOrEmpty()]
    };

    /// <param name="left">The quests of the episode that are not done yet.</param>
    /// <param name="announced">The quests that were open before, so that their first scenes have been played.</param>
    void WalkOn(PaperStory before, List<QuestRow> left, List<QuestRow> announced, HashSet<string> visited, OrderedDictionary<string, PaperStory> ends)
    {
        // The same changes with the same quests left are followed once. If A and B change nothing,
        // A then B and B then A both arrive with none left, and the second stops here.
        if (!visited.Add(before.Key + string.Concat(left.Select(quest => quest.Id)))) return;
        var story = before.Copy();
        // A quest waits only for those still left, so a condition from another episode counts as
        // met. If B needs A, the first round opens A and the next one B.
        var open = left.FindAll(quest => !left.Exists(other => quest.UnlockCondition.Contains(other.Id)));
        foreach (var scene in open.Except(announced).SelectMany(quest => quest.UnlockCutscene)) Play(scene, story);
        PassTime(story, open);

        if (open.Count == 0)
        {
            // Nothing is open when all quests are done or when the rest wait for each other; both
            // count as an end of the episode.
            ends[story.Key] = story;
            foreach (var quest in left) Tell("Quest", quest.Id, "it can never be reached");
        }
        foreach (var quest in open)
        {
            var after = story.Copy();
            foreach (var scene in quest.ClearCutscene) Play(scene, after);
            WalkOn(after, left.FindAll(other => other != quest), open, visited, ends);
        }
    }

    void Play(string scene, PaperStory story)
    {
        PaperMap? map = null;
        foreach (var (index, action) in scenes.GetValueOrDefault(scene, []).Index())
        {
            // Each map action starts with an empty cast, even on the same map, so people have to
            // be spawned again, while changed props stay changed through the story.
            if (action is TownCutsceneMapAction journey) map = Open(journey.EpisodeId, journey.Map, story);
            if (map == null)
            {
                Tell("TownCutscene", scene, $"action {index + 1} is on no map");
                return;
            }
            if (Rehearse(action, map, story) is { } fault) Tell("TownCutscene", scene, $"action {index + 1}: {fault}");
        }
        // Each person is placed on a newly opened map, so only its edge and its props can be in
        // the way, not others from the arrangement.
        foreach (var place in GameDB.TownCutsceneTable.Find(scene)?.CharacterArrangement.Select(GameDB.CharacterArrangementTable.Find) ?? [])
            if (place is { PositionX: >= 0 } && Open(place.RegionId, place.Map, story) is { } room)
                Tell("TownCutscene", scene, room.Place(place.Character, new(new PointF(place.PositionX, place.PositionY))));
    }

    void PassTime(PaperStory story, List<QuestRow> open)
    {
        // Played on a copy, so that an event leaves no trace for the quests or the next event.
        foreach (var scene in eventScenes) Play(scene, story.Copy());
        foreach (var row in GameDB.TownInteractionTable.Rows.Where(row => row.PlayCondition.TrueForAll(id => open.Exists(quest => quest.Id == id))))
            foreach (var file in row.File)
                Interact(row, file, story);
    }

    void Interact(TownInteractionRow row, string file, PaperStory story)
    {
        if (Open(row.RegionId, row.Map, story) is not { } map || row.InteractionType == InteractionType.ActiveProp && !map.IsShown(row.PropName)) return;
        map.AddResidents();
        // Unlike in a scene, someone absent is no fault here: the interaction just can't take
        // place at this point.
        if (TownInteraction.GetAllCharacterIds(interactions[file]).Exists(who => who.Length > 0 && !map.Cast.ContainsKey(who))) return;
        foreach (var move in interactions[file].GetActionList().OfType<TownInteractionMoveAction>().Where(move => move.CharacterId.Length > 0))
            if (map.Walk(move.CharacterId, new(move.MoveTo)) is { } fault)
                Tell("TownInteraction", row.Id, $"{file}: {fault}");
    }

    /// <summary>Opens a map at a point of the story; null when it is missing or damaged, which other checks report.</summary>
    PaperMap? Open(string regionId, string map, PaperStory story)
    {
        // An empty map name takes the region's first map.
        if (GameDB.RegionTable.Find(regionId)?.Maps.Find(name => map.Length == 0 || name == map) is not { } found) return null;
        if (!worlds.TryGetValue(found, out var world))
        {
            world = new([]);
            var isRead = Resources.Exists("Town/Data/" + found, typeof(TextResource)) && TownStorage.Load(TownModule.GetMapPath(found), world);
            // The null is kept as well, so a map that can't be loaded is tried only once.
            worlds[found] = world = isRead ? world : null;
        }
        return world == null ? null : new(regionId, found, world, story);
    }

    void Tell(string table, string id, string? fault)
    {
        // A null means that nothing is wrong, so callers can pass on a result without testing it.
        if (fault != null && told.Add((id, fault))) problems.At($"CSV/{table}/{table}", id).Expect(condition: false, fault);
    }
}
