using System.Collections;
using static Varnok.TweenAnimation;

namespace Varnok;

/// <summary>The map of all regions. The camera flies out of the room until the whole town is visible, and then into a region.</summary>
public partial class WorldMapModule : Module
{
    const float SHOW_AND_HIDE_DURATION = 0.5f, GUIDE_DURATION = 0.25f;

    /// <summary>The draw order of the picture: behind the room while they blend, and in front of everything after that.</summary>
    const int ORDER_BEHIND = -1, ORDER_IN_FRONT = 10000;
    const string TAG = nameof(WorldMapModule);

    [SceneObject("2DRoot/Camera")] readonly Camera camera = null!;
    [SceneObject("2DRoot/FloorView")] readonly SceneNode floorView = null!;
    [SceneObject("2DRoot/UnderPropView")] readonly SceneNode underPropView = null!;
    [SceneObject("2DRoot/PropView")] readonly SceneNode propView = null!;
    [SceneObject("2DRoot/WorldMap")] readonly SpriteRenderer worldMapRenderer = null!;
    [Asset("UI/World/world_map_bg")] readonly Sprite picture = null!;
    [SceneObject("UIRoot/TownCanvas")] readonly Canvas townCanvas = null!;
    [SceneObject("UIRoot/TownCanvas/TownPanel/RegionIcons")] readonly CanvasGroup regionIconsCanvasGroup = null!;
    [SceneObject("UIRoot/TownCanvas/TownPanel/MapGuide")] readonly RectTransform mapGuideTr = null!;
    [SceneObject("UIRoot/TownCanvas/TownPanel/ScreenArea/CloseButton")] readonly CanvasGroup closeButtonCanvasGroup = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly TownPortalModule townPortalModule = null!;
    [Injection] readonly TownPopupSequenceModule popupSequence = null!;
    [Managed] Chore? opening, tweens, flight, gift;

    /// <summary>The size and position of the town's camera, to which closing the map returns.</summary>
    float originalCameraSize;
    Vector3 originalCameraPosition;

    /// <summary>Whether icons, close button and back key work.</summary>
    bool regionSelectable;

    /// <summary>Whether the open map has taken away menu, status bar, characters and input, which closing must give back.</summary>
    bool isTownHeld;

    /// <summary>The only region that the tutorial lets the player click; empty to allow all.</summary>
    public string ForceTargetId { get; set; } = "";

    public bool IsWorldMapOpened() => worldMapRenderer.Node.ActiveSelf;

    /// <summary>Whether the map is open and ignores clicks, because it opens, closes or shows a journey.</summary>
    public bool IsTravelling => IsWorldMapOpened() && !regionSelectable;

    /// <summary>Opens the map for the player, unless it is open.</summary>
    public void Open()
    {
        if (!IsWorldMapOpened() && opening is not { IsExecuting: true }) opening = Chore.Execute(Show(keepExternalState: false, blockRegionSelect: false));
    }

    /// <param name="keepExternalState">Whether status bar, menu, characters and the town's input stay as they are.</param>
    /// <param name="blockRegionSelect">Whether nothing can be clicked, as on a journey in a cutscene.</param>
    public IEnumerator Show(bool keepExternalState, bool blockRegionSelect)
    {
        if (Resources.ReadPictures(worldMapRenderer.Node) is { } reading) yield return WaitFor.Async(reading);
        new WorldMapOpened().Dispatch();
        SoundModule.PlaySound("WorldMapOpen");
        SoundModule.SwitchAudioSnapshot(SoundModule.FILTERED_SNAPSHOT_NAME);
        SoundModule.PlaySound("WorldMapAmbience");
        if (!keepExternalState) HoldTown(true);
        originalCameraSize = camera.OrthographicSize;
        originalCameraPosition = camera.Transform.LocalPosition;
        RegisterRegionIcons();
        closeButtonCanvasGroup.Node.SetActive(!blockRegionSelect);
        worldMapRenderer.Node.SetActive(true);

        List<Data> movements = [.. FadeControls(from: 0, to: 1, Easing.ExpoIn)];
        if (!blockRegionSelect) movements.Add(ShowGuide());
        yield return AtEnd.GoOn(() =>
        {
            worldMapRenderer.SortingOrder = ORDER_IN_FRONT;
            regionSelectable = !blockRegionSelect;
        });
        yield return Fly(isOpening: true, movements);
    }

    /// <inheritdoc cref="Show"/>
    public IEnumerator Hide(bool keepExternalState)
    {
        regionSelectable = false;
        SoundModule.StopSound("WorldMapAmbience");
        SoundModule.PlaySound("WorldMapClose");
        worldMapRenderer.SortingOrder = ORDER_BEHIND;

        List<Data> movements = [.. FadeControls(from: 1, to: 0, Easing.ExpoOut)];
        if (mapGuideTr.Node.ActiveSelf) movements.Add(HideGuide());
        yield return AtEnd.GoOn(() =>
        {
            PutAway();
            if (!keepExternalState || isTownHeld) HoldTown(false);
            SoundModule.SwitchAudioSnapshot(SoundModule.ORIGINAL_SNAPSHOT_NAME);
            new WorldMapClosed().Dispatch();
        });
        yield return Fly(isOpening: false, movements);
    }

    public override void OnRegistered()
    {
        worldMapRenderer.Sprite = picture;
        PutAway();
    }

    public override void OnUnregistering()
    {
        if (IsWorldMapOpened())
        {
            SoundModule.StopSound("WorldMapAmbience");
            SoundModule.SwitchAudioSnapshot(SoundModule.ORIGINAL_SNAPSHOT_NAME);
        }
        PutAway();
    }

    /// <summary>Lays out the open map again when the window has been resized.</summary>
    public override void Update()
    {
        if (IsWorldMapOpened() && laidOutFor != (Screen.Width, Screen.Height, townCanvas.ScaleFactor)) LayOut();
    }

    [DevCommand("Varnok TOWN", "월드맵 열기")]
    public void Dev_OpenWorldMap() => Open();

    [DevCommand("Varnok Progress", "모든 지역 해금")]
    public void Dev_UnlockAllRegion()
    {
        foreach (var row in GameDB.RegionTable.Rows)
            if (!StoryStorage.CheckRegionUnlocked(row.Id))
                StoryStorage.UnlockedEpisodes.Add(row.Id);
        StorageModule.Save<StoryStorage>();
        new TownMenu.RefreshMenuVisibleCall().Dispatch();
    }

    [DevCommand("Varnok TOWN", "월드맵 터치 영역 보기 토글")]
    public void Dev_TouchAreaToggle()
    {
        foreach (var icon in regionIcons) icon.ToggleTouchArea();
    }

    void PutAway()
    {
        ReleaseRegionIcons();
        closeButtonCanvasGroup.Node.SetActive(false);
        mapGuideTr.SetActive(false);
        worldMapRenderer.SortingOrder = ORDER_BEHIND;
        worldMapRenderer.Node.SetActive(false);
        worldMapScaleFactor = 1;
        worldMapOffsetFactor = 0;
    }

    void HoldTown(bool isHeld)
    {
        isTownHeld = isHeld;
        ShowMenus(!isHeld, changeEnable: true);
        new CharacterViewModule.SetCharactersStateCall { State = isHeld ? Character.State.Pause : Character.State.Idle }.Dispatch();
        TownCanvasController.SetBlockStatus(this, isHeld);
    }

    static void ShowMenus(bool isShown, bool changeEnable)
    {
        new PlayerStatus.SetVisibleCall { Tag = TAG, VisibleStatus = isShown ? StatusType.All : StatusType.None }.Dispatch();
        new TownMenu.SetVisibleCall { Tag = TAG, VisibleStatus = isShown ? MenuType.All : MenuType.None, ChangeEnable = changeEnable }.Dispatch();
    }

    /// <summary>Plays the flight of the camera, together with all that fades and slides.</summary>
    IEnumerator Fly(bool isOpening, List<Data> movements)
    {
        Smart.Cleanup(ref tweens);
        Smart.Cleanup(ref flight);
        new CharacterViewModule.SetCharacterVisibleCall { Status = !isOpening, Duration = SHOW_AND_HIDE_DURATION }.Dispatch();
        tweens = CreateChore(movements);
        tweens.Execute();
        flight = Chore.Execute(ZoomCamera, isOpening);
        yield return WaitFor.All(WaitFor.Chore(flight), WaitFor.Chore(tweens));
    }

    Data[] FadeControls(float from, float to, Func<float, float> easing) =>
        [Fade(regionIconsCanvasGroup, from, to, SHOW_AND_HIDE_DURATION, easing), Fade(closeButtonCanvasGroup, from, to, SHOW_AND_HIDE_DURATION, easing)];

    Data ShowGuide() => new()
    {
        AnimType = AnimationType.AnchoredPosition,
        RectTr = mapGuideTr,
        AnchoredPositionFrom = new(0, mapGuideTr.Rect.height, 0),
        Delay = SHOW_AND_HIDE_DURATION - GUIDE_DURATION,
        Duration = GUIDE_DURATION,
        EasingFunc = Easing.QuadOut,
        FuncOnStart = () => mapGuideTr.SetActive(true),
    };

    Data HideGuide() => new()
    {
        AnimType = AnimationType.AnchoredPosition,
        RectTr = mapGuideTr,
        AnchoredPositionTo = new(0, mapGuideTr.Rect.height, 0),
        Duration = GUIDE_DURATION,
        EasingFunc = Easing.QuadIn,
    };

    [Handler("TownCanvas/CloseButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_CloseButton(InputAssistant.Clicked msg)
    {
        if (ForceTargetId != "") yield break;
        SoundModule.PlaySound("ButtonClick");
        if (regionSelectable) yield return Hide(keepExternalState: false);
    }

    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(BackKeyModule.HideWorldMapCall call)
    {
        if (ForceTargetId == "" && regionSelectable) yield return Hide(keepExternalState: false);
    }
}
