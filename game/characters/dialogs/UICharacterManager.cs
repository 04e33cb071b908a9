namespace Varnok;

/// <summary>
/// Makes characters that stand among the elements of the interface. They are skeletons in the world on the layer "UI", and their
/// sorting order puts them between the canvases.
/// </summary>
public class UICharacterManager : Module
{
    /// <summary>The scale of a character whose placeholder has the natural size of its picture.</summary>
    const float PLACEHOLDER_SCALE = 48;
    const string UI_LAYER = "UI", DEFAULT_LAYER = "Default";

    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;
    [SceneObject("UIRoot/UICharacterCanvas")] readonly RectTransform canvasTr = null!;
    [Requirement] readonly WardrobeModule wardrobeModule = null!;

    static UICharacterManager Instance => GameSystem.FindModule<UICharacterManager>() ?? throw new InvalidOperationException("No screen with characters is open");

    public override void OnRegistered() => canvasTr.SetActive(true);

    public override void OnUnregistering()
    {
        canvasTr.SetActive(false);
        EntitySystem.Cleanup<UICharacterEffect>();
    }

    public static CompositeRigCharacter Create(
        string characterId, Vector3 scale, Vector3 position, bool flipX, int sortingOrder, Transform parent, bool worldPositionStays) =>
        Instance.CreateUICharacter(characterId, scale, position, flipX, sortingOrder, parent, worldPositionStays);

    /// <summary>Ends a character that this class has made.</summary>
    public static void Cleanup(CompositeRigCharacter character)
    {
        character.Layer = DEFAULT_LAYER;
        character.Cleanup();
    }

    /// <param name="characterId">The character's id; empty for a character that the caller dresses later.</param>
    public CompositeRigCharacter CreateUICharacter(
        string characterId, Vector3 scale, Vector3 position, bool flipX, int sortingOrder, Transform parent, bool worldPositionStays)
    {
        var character = characterId.Length == 0
            ? CreateRigCharacter(parent, worldPositionStays, null)
            : CreateAndApplyRigCharacter(characterId, characterId, parent, worldPositionStays);
        (character.Tr.LocalScale, character.Tr.LocalPosition) = (scale, position);
        (character.FlipX, character.SortingOrder) = (flipX, sortingOrder);
        return character;
    }

    public CompositeRigCharacter CreateRigCharacter(Transform parent, bool worldPositionStays, string? trName)
    {
        var character = new CompositeRigCharacter();
        character.Setup(null, RigSkeletonType.Animation);
        character.Layer = UI_LAYER;
        if (trName != null) character.Tr.Node.Name = trName;
        character.Tr.SetParent(parent, worldPositionStays);
        return character;
    }

    /// <summary>Makes a character in the clothes that it currently wears. One with an unknown id stays hidden.</summary>
    public CompositeRigCharacter CreateAndApplyRigCharacter(string characterId, string trName, Transform parent, bool worldPositionStays)
    {
        var character = CreateRigCharacter(parent, worldPositionStays, trName);
        if (GameDB.CharacterTable.Find(characterId) is not { } row)
        {
            EngineConsole.Error("존재하지 않는 캐릭터 " + characterId);
            return character;
        }
        character.ApplyRow(RigDB.GetRow(row.Rig));
        wardrobeModule.UpdateCharacterParts(characterId, character);
        return character;
    }

    /// <summary>Replaces a picture with a character of the same height, whose hips lie on the picture's pivot.</summary>
    public CompositeRigCharacter ReplaceImageToUICharacter(RectTransform imageTr, string characterId, bool flipX, int sortingOrder, Canvas canvas)
    {
        var character = CreateAndApplyRigCharacter(characterId, imageTr.Node.Name, imageTr.Parent!, true);
        var drawnHeight = imageTr.GetComponent<Image>()?.Sprite?.Rect.height ?? imageTr.Rect.height;
        character.Tr.LocalScale = new(imageTr.Rect.height * imageTr.LocalScale.Y / drawnHeight * PLACEHOLDER_SCALE);
        var way = CalcScreenDeltaOfWorldPoints(character.GetBonePosition(CharacterParts.PELVIS), imageTr.Position, canvas);
        character.Tr.LocalPosition += way with { Z = 0 };
        character.Tr.SiblingIndex = imageTr.SiblingIndex;
        (character.FlipX, character.SortingOrder) = (flipX, sortingOrder);
        TransformEx.Destroy(imageTr);
        return character;
    }

    public static CompositeRigCharacter CharacterReplace(RectTransform imageTr, UICharacterInfo info, Canvas rootCanvas, int sortingOrder)
    {
        var character = Instance.ReplaceImageToUICharacter(imageTr, info.CharacterId, info.Direction == UICharacterDirection.Left, sortingOrder, rootCanvas);
        foreach (var costume in info.Costumes) character.SetCostume(costume);
        character.Apply();
        return character;
    }

    /// <summary>
    /// Replaces all placeholders among the children of a node with characters (see <see cref="ReplaceCharacterParser"/>). The other
    /// children get canvases of their own, so that everything is drawn in the order of the children.
    /// </summary>
    /// <param name="characters">Receives the characters by their ids; only the first one for each id.</param>
    /// <param name="forceCharacterSwitch">Maps characters to others that are shown in their place.</param>
    /// <returns>All characters that were made. The caller must clean them up.</returns>
    public static List<CompositeRigCharacter> ProcessCharacterReplace(
        Transform root, Transform parent, Canvas rootCanvas, int baseSortingOrder,
        Dictionary<string, CompositeRigCharacter> characters, Dictionary<string, string>? forceCharacterSwitch = null)
    {
        // Positions can be measured only while all nodes are active.
        var (isCanvasActive, isRootActive) = (rootCanvas.Node.ActiveSelf, root.Node.ActiveSelf);
        rootCanvas.SetActive(true);
        root.SetActive(true);

        var made = new List<CompositeRigCharacter>();
        for (var i = 0; i < parent.ChildCount; i++)
        {
            var child = parent.GetChild(i);
            if (ReplaceCharacterParser.TryParse(child) is { } wanted)
            {
                var id = forceCharacterSwitch?.GetValueOrDefault(wanted.CharacterId) ?? wanted.CharacterId;
                var character = Instance.ReplaceImageToUICharacter((RectTransform)child, id, wanted.FlipX, baseSortingOrder + i, rootCanvas);
                Pose(character, wanted);
                characters.TryAdd(id, character);
                made.Add(character);
                continue;
            }
            var canvas = child.GetOrAddComponent<Canvas>();
            (canvas.OverrideSorting, canvas.SortingOrder) = (true, baseSortingOrder + i);
        }
        root.SetActive(isRootActive);
        rootCanvas.SetActive(isCanvasActive);
        return made;
    }

    /// <summary>Returns the distance between two world points in units of the canvas.</summary>
    public Vector3 CalcScreenDeltaOfWorldPoints(Vector3 startPos, Vector3 endPos, Canvas canvas) =>
        (cameraUI.WorldToScreen(endPos) - cameraUI.WorldToScreen(startPos)) / canvas.ScaleFactor;

    static void Pose(CompositeRigCharacter character, ReplaceCharacterData wanted)
    {
        if (wanted.ClippingType != null) character.SetClippingAttachment(true, wanted.ClippingType);
        if (wanted.AnimType == CharacterAnimation.AnimType.None) return;
        var clip = CharacterAnimation.GetClipName(wanted.AnimType);
        if (wanted.AnimPauseFrame < 0) character.Play(clip, true);
        else character.PauseAt(clip, wanted.AnimPauseFrame);
    }
}
