namespace Varnok;

/// <summary>
/// Turns a scene into an editor for maps. It is on the scene's root, keeps props on their cells and figures on the nodes with their names,
/// and loads and saves the scene as a map file.
/// </summary>
public class TownEditorManager : EngineComponent
{
    const float INITIAL_CAMERA_SIZE = 3, INITIAL_SCREEN_BORDER_WIDTH = 20, INITIAL_SCREEN_BORDER_HEIGHT = 20;

    readonly Dictionary<string, CompositeRigCharacter> characters = [];
    readonly Dictionary<string, SpriteAtlas?> atlases = [];

    public Transform Root => Transform;
    public Camera MainCamera => Root.FindChildByExactPath<Camera>("Camera")!;
    public RectTransform ScreenBorder => Root.FindChildByExactPath<RectTransform>("ScreenBorder")!;
    public GridMap GridMap => Root.FindChildByExactPath<GridMap>("GridMap")!;
    public Transform CharacterView => ViewOf(TownViewType.Character);

    public Transform ViewOf(TownViewType viewType) => GridMap.FindView(Root, viewType)!;

    /// <summary>Creates an empty map that shares the editor's atlases.</summary>
    public TownWorld CreateTownWorld() => new(atlases);

    /// <summary>Empties the scene, and resets its camera and border.</summary>
    public void InitializeSceneObjects()
    {
        MainCamera.Transform.MakeDefault();
        MainCamera.OrthographicSize = INITIAL_CAMERA_SIZE;
        ScreenBorder.LocalPosition = Vector3.Zero;
        ScreenBorder.SizeDelta = new(INITIAL_SCREEN_BORDER_WIDTH, INITIAL_SCREEN_BORDER_HEIGHT);
        GridMap.Initialize(PointI.Zero);
        ReleaseCharacters();
        foreach (var viewType in Enum.GetValues<TownViewType>()) ViewOf(viewType).ClearChildren();
        EngineConsole.Info("Scene is Initialized successfully!");
    }

    public bool SaveToJson(string path) => TownStorage.Save(path, ExtractTownWorld());

    /// <summary>Loads a map into the scene. When the file can't be read, returns false and leaves the scene empty.</summary>
    public bool LoadFromJson(string path)
    {
        InitializeSceneObjects();
        var world = CreateTownWorld();
        if (!TownStorage.Load(path, world)) return false;
        ApplyTownWorld(world);
        UpdateSortingOrder();
        return true;
    }

    public TownWorld ExtractTownWorld()
    {
        var world = CreateTownWorld();
        world.ExtractMainCameraInfo(MainCamera);
        world.ExtractScreenBorderInfo(ScreenBorder);
        world.ExtractGridMapInfo(GridMap);
        foreach (var layer in TownWorld.SPRITE_LAYERS) world.ExtractTownSprite(ViewOf(layer), layer);
        world.ExtractTownCharacter(CharacterView, this);
        return world;
    }

    public void ApplyTownWorld(TownWorld townWorld)
    {
        townWorld.ApplyMainCameraInfo(MainCamera);
        townWorld.ApplyScreenBorderInfo(ScreenBorder);
        townWorld.ApplyGridMapInfo(GridMap);
        foreach (var layer in TownWorld.SPRITE_LAYERS) townWorld.ApplyTownSprite(ViewOf(layer), layer, GridMap);
        townWorld.ApplyTownCharacter(CharacterView, this);
        UpdateMovableState();
    }

    /// <summary>Updates props, characters and cells. Runs in each frame.</summary>
    public void UpdateTownView()
    {
        foreach (var layer in TownWorld.SPRITE_LAYERS) UpdateViewAndGirdMap(ViewOf(layer));
        UpdateCharacterView();
        UpdateMovableState();
    }

    public void UpdateSortingOrder()
    {
        GridMap.ExtractGridInfoForEditor(Root);
        GridMap.UpdateSortingOrder(propAndCharacterOnly: false);
    }

    public void UpdateMovableState() => GridMap.UpdateMovableState();

    /// <summary>Moves the props of a layer to the lower corners of their cells.</summary>
    public void UpdateViewAndGirdMap(Transform view)
    {
        foreach (var prop in Prop.AllIn(view))
            if (!prop.OffsetFromPosition && GridMap.Cells.IsInside(prop.Bottom))
                prop.Transform.LocalPosition = GridMap.TransCellToWorldCoord(new(prop.Bottom)) + new Vector3(prop.Offset, 0);
    }

    /// <summary>Gives every node with a character's name its figure, and removes figures whose nodes have left the layer.</summary>
    public void UpdateCharacterView()
    {
        var view = CharacterView;
        foreach (var (name, figure) in characters.Where(pair => !pair.Value.Tr || pair.Value.Tr.Parent != view).ToList())
        {
            figure.Cleanup();
            characters.Remove(name);
        }
        for (var i = 0; i < view.ChildCount; i++) UpdateCharacter(view.GetChild(i));
    }

    public void UpdateCharacterPositions(Dictionary<string, Vector3> positions)
    {
        foreach (var (name, position) in positions)
            if (CharacterView.FindChildByExactPath(name) is { } child)
                child.LocalPosition = position;
    }

    public void AddNewTownCharacter(string characterId, CompositeRigCharacter figure)
    {
        characters.Add(characterId, figure);
        UpdateSortingOrder();
    }

    public CompositeRigCharacter? FindRigCharacter(string name) => characters.GetValueOrDefault(name);

    protected override void OnInitialized()
    {
        if (!GameDB.IsInitialized) GameDB.Initialize();
        if (!RigDB.IsInitialized) RigDB.Load();
    }

    protected override void OnUpdate()
    {
        if (IsInitialized) UpdateTownView();
    }

    protected override void OnCleanup()
    {
        ReleaseCharacters();
        TownModule.UnloadAtlases(atlases);
    }

    void UpdateCharacter(Transform child)
    {
        if (GameDB.CharacterTable.Find(child.Name) is not { } row || RigDB.GetOrDefault(row.Rig) is not { } rig) return;
        var figure = characters.Values.FirstOrDefault(known => known.Tr == child);
        if (figure == null) AddNewTownCharacter(child.Name, figure = TownCharacter.CreateFigure(child));
        figure.ApplyRow(rig);
        child.LocalScale = TownCharacter.DEFAULT_LOCAL_SCALE;
        if (CharacterView.GetComponent<CharacterView>()?.CharacterInfos.Find(info => info.Name == child.Name) is { } listed)
            listed.Position = GridMap.TransWorldToCellCoord(child.LocalPosition);
    }

    void ReleaseCharacters()
    {
        foreach (var figure in characters.Values) figure.Cleanup();
        characters.Clear();
    }
}
