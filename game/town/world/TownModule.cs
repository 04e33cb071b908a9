namespace Varnok;

/// <summary>Loads the map that is shown, plays its music, and keeps its props as the story has left them.</summary>
public class TownModule : Module
{
    public const string DEFAULT_REGION_ID = "ZirizHouse", OPENNING_CUTSCENE_REGION_ID = "RunwayHall";
    public const string SHOWROOM_REGION_ID = "Showroom", EVENT_REGION_ID = "DizadaRiruva";
    public const string LOAD_FOLDER_PATH = "Assets/Varnok/Resources/Town/Data";
    public const string TOWN_BGM_PREFIX = "TownBgm_";

    /// <summary>The seconds between the loading of a map and the messages about it.</summary>
    public const float MESSAGE_DELAY = 0.1f;

    [SceneObject("2DRoot")] readonly Transform root = null!;
    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [SceneObject("2DRoot/ScreenBorder")] readonly RectTransform screenBorderRectTr = null!;
    [SceneObject("2DRoot/GridMap")] readonly GridMap gridMap = null!;
    [SceneObject("UIRoot/CustomDialogCanvas")] readonly Transform customDialogCanvas = null!;

    [Injection] readonly CharacterViewModule characterViewModule = null!;

    readonly Dictionary<TownViewType, List<Transform>> objects = [];
    readonly Dictionary<string, SpriteAtlas?> atlases = [];

    /// <summary>The messages about the first map. They wait, because the modules that need them aren't there yet.</summary>
    readonly Queue<MessageBase> msgQueue = new();
    bool isRegistered;
    string currentBgmName = "";

    /// <summary>Sent when a map is loaded, with its characters.</summary>
    public class LoadCompleted : MessageBase
    {
        public string RegionId = "";
    }

    public string CurrentRegionId { get; private set; } = "";
    public string CurrentMap { get; private set; } = "";
    public TownWorld? CurrentTownWorld { get; private set; }

    /// <summary>The region that was current before the last load.</summary>
    public string LastRegionId { get; private set; } = "";

    public static bool IsEventRegion(string regionId) => StoryStorage.GetCorrectedRegionId(regionId) == EVENT_REGION_ID;

    public static string GetMapPath(string map) => $"{LOAD_FOLDER_PATH}/{map}.json";

    /// <summary>Returns the key of a map in saves: the region's id for its first map, else "region_map". Null for no such region.</summary>
    public static string? GetRegionMapKey(string? regionId, string? map)
    {
        if (string.IsNullOrEmpty(regionId) || GameDB.RegionTable.Find(regionId) is not { } region) return null;
        return string.IsNullOrEmpty(map) || map == region.Maps.FirstOrDefault() ? regionId : $"{regionId}_{map}";
    }

    /// <summary>Corrects the region where the player starts: the showroom on each new day, once known, but never an event's.</summary>
    public static void CorrectLastVisitRegionId()
    {
        var isNewDay = BasicStorage.LastVisitStoryTime.Date != TimeModule.Now().Date;
        if (GameSystem.IsConfigOn("Mannequin") && BasicStorage.MannequinRegionVisited && isNewDay) BasicStorage.LastVisitStoryId = SHOWROOM_REGION_ID;
        else if (IsEventRegion(BasicStorage.GetLastVisitRegionId())) BasicStorage.LastVisitStoryId = DEFAULT_REGION_ID;
        else return;
        StorageModule.Save<BasicStorage>();
    }

    /// <summary>Saves a change of a prop for every load of the map. It replaces an earlier change of the same prop.</summary>
    public static void RecordPropChange(string regionMapKey, PropChangeData data)
    {
        var history = StoryStorage.PropChangeHistory.GetOrNew(regionMapKey);
        var index = history.FindIndex(change => change.PropName == data.PropName);
        if (index < 0) history.Add(data.Clone());
        else history[index] = data.Clone();
        StorageModule.Save<StoryStorage>();
    }

    public override void OnRegistered()
    {
        var last = BasicStorage.GetLastVisitRegionId();
        var start = TownTutorial.IsFirstCutscene() ? OPENNING_CUTSCENE_REGION_ID : StoryStorage.CheckRegionUnlocked(last) ? last : DEFAULT_REGION_ID;
        if (!LoadScene(start) && start != DEFAULT_REGION_ID) LoadScene(DEFAULT_REGION_ID);
        isRegistered = true;
    }

    public override void OnUnregistering()
    {
        SoundModule.StopBGM(0);
        EntitySystem.Cleanup<FXPlayer>();
        InitializeTown();
        UnloadAtlases(atlases);
        customDialogCanvas.SetActive(false);
    }

    public string GetCurrentBGM() => TOWN_BGM_PREFIX + currentBgmName;

    public bool IsFixedCameraRegion() => CurrentRegionId == EVENT_REGION_ID;

    /// <summary>Loads a map. Returns false, and changes nothing, when it is already shown or can't be read.</summary>
    /// <param name="map">The name of the map; null for the region's first.</param>
    /// <param name="exceptCharacter">Whether to leave the map empty, for a cutscene that brings its own characters.</param>
    public bool LoadScene(
        string regionId, string? map = null, bool forcedLoad = false, bool doQuestUpdate = true, bool exceptCharacter = false, bool doResourceUnload = false)
    {
        if (GameDB.RegionTable.Find(regionId) is not { Maps: [var mainMap, ..] } region)
        {
            EngineConsole.Error($"The region {regionId} has no map");
            return false;
        }
        if (string.IsNullOrEmpty(map)) map = mainMap;
        if (!forcedLoad && regionId == CurrentRegionId && map == CurrentMap) return false;
        if (Screen.Dpi > 0) EventSystem.DragThreshold = MathF.Round(Screen.Dpi / 10);

        var world = new TownWorld(atlases);
        if (!TownStorage.Load(GetMapPath(map), world)) return false;
        if (doResourceUnload) UnloadAtlases(atlases);
        ApplyTownWorldForGame(world, regionId, map, exceptCharacter);
        SaveVisit(regionId);
        new TownCameraController.ReinitializeCall().Dispatch();
        if (doResourceUnload) Resources.UnloadUnused();
        PlayMusic(region);
        if (doQuestUpdate && !IsEventRegion(regionId)) Announce(new StoryQuest.UpdateUnlockableQuestCall());
        Announce(new LoadCompleted { RegionId = regionId });
        return true;
    }

    [DevCommand("Varnok TOWN", "Load region")]
    public void LoadScene_Dev(string regionId) => LoadScene(regionId, forcedLoad: true);

    /// <summary>Finds a picture of the present map, whether it is visible or not.</summary>
    public Transform? FindObjectFromScene(TownViewType viewType, string? name)
    {
        if (string.IsNullOrEmpty(name)) return null;
        if (TownWorld.SPRITE_LAYERS.Contains(viewType)) return objects.GetValueOrDefault(viewType)?.Find(item => item.Name == name);
        EngineConsole.Error("유효하지 않은 ViewType으로부터 SceneNode를 찾으려 했습니다. VeiwType: " + viewType);
        return null;
    }

    public void AddOrUpdatePropChangeHistory(PropChangeData data)
    {
        if (GetRegionMapKey(CurrentRegionId, CurrentMap) is { } key) RecordPropChange(key, data);
        else EngineConsole.Error("프랍 변경 히스토리를 저장하기 위해선 지역맵이 로드되어야 합니다.");
    }

    /// <summary>Shows and hides props at once, and updates cells and draw order. The changes aren't saved.</summary>
    public void ApplyPropChanges(IEnumerable<PropChangeData> changes)
    {
        foreach (var change in changes)
        {
            if (FindObjectFromScene(change.ViewType, change.PropName)?.GetComponent<Prop>() is not { } prop)
            {
                EngineConsole.Warning("씬에 로드되지 않은 프랍의 상태를 변경하려 했습니다. PropName: " + change.PropName);
                continue;
            }
            prop.Node.SetActive(change.IsActive);
            if (change.IsActive) gridMap.AddSpriteGridInfo(change.ViewType, prop);
            else gridMap.RemoveSpriteGridInfo(change.ViewType, prop);
        }
        gridMap.UpdateMovableState();
        gridMap.UpdateSortingOrder(propAndCharacterOnly: false);
    }

    /// <summary>Creates all characters anew at their saved places, after a cutscene.</summary>
    public void ReapplyCurrentTownCharacter()
    {
        if (CurrentTownWorld == null) return;
        characterViewModule.ClearViewModule(doSaveMainCharacterArrangement: false);
        CreateCharacters(CurrentTownWorld);
    }

    internal static void UnloadAtlases(Dictionary<string, SpriteAtlas?> atlases)
    {
        foreach (var atlas in atlases.Values.OfType<SpriteAtlas>()) Resources.Unload(atlas);
        atlases.Clear();
    }

    static void SaveVisit(string regionId)
    {
        BasicStorage.LastVisitStoryId = regionId;
        BasicStorage.LastVisitStoryTime = TimeModule.Now();
        BasicStorage.MannequinRegionVisited |= regionId == SHOWROOM_REGION_ID;
        StorageModule.Save<BasicStorage>();
    }

    void ApplyTownWorldForGame(TownWorld world, string regionId, string map, bool exceptCharacter)
    {
        InitializeTown();
        CurrentTownWorld = world;
        LastRegionId = CurrentRegionId;
        CurrentRegionId = regionId;
        CurrentMap = map;
        world.ApplyMainCameraInfo(camera);
        world.ApplyScreenBorderInfo(screenBorderRectTr);
        world.ApplyGridMapInfo(gridMap);
        foreach (var layer in TownWorld.SPRITE_LAYERS)
            objects[layer] = world.ApplyTownSprite(GridMap.FindView(root, layer)!, layer, gridMap, regionId, map);

        // Props come first. Otherwise, a character who has to step aside might go to where furniture is about to appear.
        ApplyPropChanges(StoryStorage.GetPropChangeHistory(GetRegionMapKey(regionId, map)));
        // This reads all pictures at once, on other threads. Otherwise, the first frame would read them one after the other.
        Resources.ReadPictures(root.Node);
        if (!exceptCharacter) CreateCharacters(world);
    }

    void InitializeTown()
    {
        characterViewModule.ClearViewModule(doSaveMainCharacterArrangement: true);
        foreach (var layer in objects.Keys) GridMap.FindView(root, layer)!.ClearChildren();
        objects.Clear();
        gridMap.Initialize(PointI.Zero);
    }

    void CreateCharacters(TownWorld world)
    {
        world.ApplyTownCharacter(characterViewModule.GetViewObject().Transform, CurrentRegionId);
        characterViewModule.ApplyCharacterArrangement(CurrentRegionId, CurrentMap);
    }

    void PlayMusic(RegionRow region)
    {
        if (region.BgmName.Length == 0 || region.BgmName == currentBgmName) return;
        currentBgmName = region.BgmName;
        SoundModule.PlayBGM(GetCurrentBGM());
    }

    void Announce(MessageBase msg)
    {
        if (isRegistered) msg.DelayedDispatch(MESSAGE_DELAY);
        else msgQueue.Enqueue(msg);
    }

    [Handler]
    void Handler(AppStateModule.StateChangeEnd msg)
    {
        if (msg.State != AppStateModule.State.Town) return;
        while (msgQueue.TryDequeue(out var held)) held.DelayedDispatch(MESSAGE_DELAY);
    }
}
