namespace Varnok;

// This part saves which characters have come to which region, and where they stand.
public partial class CharacterViewModule
{
    /// <summary>The regions where the partners always start at the places that the map gives them.</summary>
    public static readonly IReadOnlyList<string> IGNORE_ARRANGEMENT_REGIONS = [TownModule.SHOWROOM_REGION_ID];

    /// <summary>The saved position of a character who isn't on the map.</summary>
    static readonly PointF absent = new(-1, -1);

    /// <summary>Saves a character's place from a row of the arrangement table.</summary>
    public static void SaveCharacterArrangementInfo(string arrangementId)
    {
        if (GameDB.CharacterArrangementTable.Find(arrangementId) is not { } row)
        {
            EngineConsole.Warning("존재하지 않는 CharacterArrangement Id입니다. Id = " + arrangementId);
            return;
        }
        if (TownModule.GetRegionMapKey(row.RegionId, row.Map) is not { } key) return;
        BasicStorage.UpdateCharacterArrangementInfo(key, row.Character, new()
        {
            UseCellCenter = row.UseCellCenter,
            Position = new(row.PositionX, row.PositionY),
            Direction = StringConv.ToEnum<Character.MoveDirection>(row.Direction, ignoreCase: false),
        });
    }

    /// <summary>
    /// Updates the saved places by the present tables. The partners stay where they were left, and all others stand where the cutscenes
    /// that were seen have put them.
    /// </summary>
    public static void CorrectCharacterArrangementHistory()
    {
        var saved = BasicStorage.CharacterArrangementInfo.Raw;
        if (saved.Keys.Any(StoryStorage.IsLegacyId)) saved.Clear();
        foreach (var (key, people) in saved)
            people.Remove(people.Keys.Where(id => IGNORE_ARRANGEMENT_REGIONS.Contains(key) || !MAIN_CHARACTER_LIST.Contains(id)).ToList());

        foreach (var id in StoryStorage.SeenCutscenes.SelectMany(scene => GameDB.TownCutsceneTable.Find(scene)?.CharacterArrangement ?? []))
            if (GameDB.CharacterArrangementTable.Find(id) is { } row && !MAIN_CHARACTER_LIST.Contains(row.Character))
                SaveCharacterArrangementInfo(id);
        StorageModule.Save<BasicStorage>();
    }

    /// <summary>Unlocks all characters who appear in cutscenes that the player has seen, for the region where they do.</summary>
    public static void CorrectCharacterUnlockInfos()
    {
        foreach (var visit in StoryStorage.SeenCutscenes.SelectMany(CutsceneOutline.Read).Where(visit => visit.RegionId.Length > 0))
            foreach (var characterId in visit.Cast)
                UpdateCharacterUnlockInfos(visit.RegionId, characterId, useSaveNow: false);
    }

    public static void UpdateCharacterUnlockInfos(string regionId, string characterId, bool useSaveNow)
    {
        var unlocked = StoryStorage.CharacterUnlockInfos.GetOrNew(regionId);
        if (unlocked.Contains(characterId)) return;
        unlocked.Add(characterId);
        if (useSaveNow) StorageModule.SaveNow<StoryStorage>();
        else StorageModule.Save<StoryStorage>();
    }

    /// <summary>Unlocks a character for the region that is shown.</summary>
    public void UnlockCharacter(string characterId)
    {
        if (Town is { CurrentRegionId.Length: > 0 } town) UpdateCharacterUnlockInfos(town.CurrentRegionId, characterId, useSaveNow: true);
        else EngineConsole.Error("캐릭터를 언락하기 위해선 지역맵이 로드되어야 합니다.");
    }

    /// <summary>Moves characters who were just created to their saved places, and removes those who have left the map.</summary>
    public void ApplyCharacterArrangement(string regionId, string? map)
    {
        if (TownModule.GetRegionMapKey(regionId, map) is not { } key) return;
        var gone = new List<Character>();
        foreach (var character in characters)
        {
            if (IGNORE_ARRANGEMENT_REGIONS.Contains(regionId) && MAIN_CHARACTER_LIST.Contains(character.CharacterId)) return;
            if (!BasicStorage.CharacterArrangementInfo.TryGetValue(key, character.CharacterId, out var info)) continue;
            if (info.Position.Approximately(absent))
            {
                gone.Add(character);
                continue;
            }
            character.SetPosition(info.UseCellCenter ? GridMap.CenterOf(new(info.Position)) : info.Position);
            character.SetDirection(info.Direction);
        }
        gone.ForEach(RemoveCharacter);
        CorrectCharacterArrangement();
    }

    /// <summary>Moves a partner away who stands on the same cell as somebody else.</summary>
    public void CorrectCharacterArrangement()
    {
        foreach (var id in MAIN_CHARACTER_LIST)
            if (FindCharacter(id) is { } partner && IsCharacterPositionConflicted(partner))
                partner.TrySetDefaultPosition();
    }

    public void SaveMainCharacterArrangement(string regionId, string? map)
    {
        if (IGNORE_ARRANGEMENT_REGIONS.Contains(regionId) || TownModule.GetRegionMapKey(regionId, map) is not { } key) return;
        foreach (var id in MAIN_CHARACTER_LIST)
        {
            if (FindCharacter(id) is not { } partner) return;
            BasicStorage.UpdateCharacterArrangementInfo(key, id, new() { Position = partner.Position, Direction = partner.Direction });
        }
    }
}
