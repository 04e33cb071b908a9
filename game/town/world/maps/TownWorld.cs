namespace Varnok;

/// <summary>A map as its file describes it. It is applied to a scene to play or edit it, and extracted from the scene to save it.</summary>
/// <param name="atlases">The loaded atlases, which belong to the caller.</param>
public class TownWorld(Dictionary<string, SpriteAtlas?> atlases)
{
    /// <summary>The layers of pictures, from the lowest up.</summary>
    public static readonly TownViewType[] SPRITE_LAYERS = [TownViewType.Floor, TownViewType.UnderProp, TownViewType.Prop];

    public MainCamera MainCameraInfo;
    public ScreenBorder ScreenBorderInfo;
    public GridMapData GridMapInfo = new(0, 0, []);
    public readonly List<TownSprite> FloorList = [], UnderPropList = [], PropList = [];
    public readonly List<TownCharacter> CharacterList = [];

    public readonly record struct MainCamera(Vector3 Position, Quaternion Rotation, float OrthographicSize);

    /// <summary>The rectangle that the camera's view stays inside of.</summary>
    public readonly record struct ScreenBorder(Vector3 Position, Vector2 Size);

    /// <param name="CellInfo">Whether each cell can be walked on, row by row.</param>
    public readonly record struct GridMapData(int XLength, int YLength, List<bool> CellInfo);

    public Dictionary<string, SpriteAtlas?> Atlases => atlases;

    /// <summary>Returns the pictures of a layer; an empty list, with an error in the log, for any other layer.</summary>
    public List<TownSprite> SpritesOf(TownViewType viewType) => viewType.Select(FloorList, UnderPropList, PropList);

    public void ApplyMainCameraInfo(Camera camera)
    {
        camera.Transform.LocalPosition = MainCameraInfo.Position;
        camera.Transform.LocalRotation = MainCameraInfo.Rotation;
        camera.OrthographicSize = MainCameraInfo.OrthographicSize;
    }

    public void ApplyScreenBorderInfo(RectTransform border)
    {
        border.LocalPosition = ScreenBorderInfo.Position;
        border.SizeDelta = ScreenBorderInfo.Size;
    }

    public void ApplyGridMapInfo(GridMap gridMap)
    {
        gridMap.Initialize(new(GridMapInfo.XLength, GridMapInfo.YLength));
        foreach (var (cell, isMovable) in gridMap.Cells.RawList.Zip(GridMapInfo.CellInfo)) cell!.IsMovable = isMovable;
    }

    /// <summary>Creates the objects of a layer, and returns them in the file's order. Without a region, nothing can be clicked.</summary>
    public List<Transform> ApplyTownSprite(Transform view, TownViewType viewType, GridMap gridMap, string? regionId = null, string? map = null)
    {
        var created = new List<Transform>();
        foreach (var sprite in SpritesOf(viewType))
        {
            if (sprite.CreateObject(view) is not { } node) continue;
            var prop = node.GetComponent<Prop>()!;
            sprite.ApplyPropData(prop);
            if (node.ActiveSelf) gridMap.AddSpriteGridInfo(viewType, prop);
            if (prop.FindActivePropInteractionId(regionId, map).Length > 0) node.AddComponent<SpriteHitArea>();
            created.Add(node.Transform);
        }
        return created;
    }

    /// <summary>Creates the characters for the game: the mannequins, and those whom the story has brought to the region.</summary>
    public void ApplyTownCharacter(Transform view, string regionId)
    {
        if (GameSystem.FindModule<CharacterViewModule>() is not { } registry) return;
        foreach (var character in CharacterList)
        {
            if (character.FindRow() is not { } row) continue;
            var isMannequin = (row.Specialty & CharacterSpecialty.Mannequin) != 0;
            if (!isMannequin && !StoryStorage.CheckCharacterUnlocked(regionId, character.Name)) continue;
            var figure = character.CreateObject(view);
            registry.CreateCharacter(character.Name, figure);
            if (isMannequin) figure.FlipX = CostumeStorage.GetMannequinFlipX(character.Name);
        }
    }

    /// <summary>Creates all characters for editing.</summary>
    public void ApplyTownCharacter(Transform view, TownEditorManager editor)
    {
        foreach (var character in CharacterList) editor.AddNewTownCharacter(character.Name, character.CreateObject(view));
    }

    public void ExtractMainCameraInfo(Camera camera) =>
        MainCameraInfo = new(camera.Transform.LocalPosition, camera.Transform.LocalRotation, camera.OrthographicSize);

    public void ExtractScreenBorderInfo(RectTransform border) => ScreenBorderInfo = new(border.LocalPosition, border.SizeDelta);

    public void ExtractGridMapInfo(GridMap gridMap) =>
        GridMapInfo = new(gridMap.Cells.Width, gridMap.Cells.Height, gridMap.Cells.RawList.ConvertAll(cell => cell!.IsMovable));

    public void ExtractTownSprite(Transform view, TownViewType viewType)
    {
        var sprites = SpritesOf(viewType);
        sprites.Clear();
        foreach (var prop in Prop.AllIn(view))
        {
            var sprite = new TownSprite(atlases);
            sprite.ExtractData(prop.Node);
            sprite.ExtractPropData(prop);
            sprites.Add(sprite);
        }
    }

    public void ExtractTownCharacter(Transform view, TownEditorManager editor)
    {
        CharacterList.Clear();
        for (var i = 0; i < view.ChildCount; i++)
        {
            if (editor.FindRigCharacter(view.GetChild(i).Name) is not { } figure) continue;
            var character = new TownCharacter();
            character.ExtractData(figure);
            CharacterList.Add(character);
        }
    }
}
