using System.Collections;

namespace Varnok;

// The part of the module that takes the player to another region: after a click on the open map, or in a cutscene.
public partial class WorldMapModule
{
    /// <summary>Whether a region has an icon on the map.</summary>
    public bool IsRegistrableRegion(string regionId) =>
        GameDB.RegionTable.Find(regionId) is { WorldMapVisible: true } && (regionId == townModule.CurrentRegionId || IsSelectableRegion(regionId));

    /// <summary>Whether the player can choose a region. The photo studio is only there during its event, and then unlocked here.</summary>
    public bool IsSelectableRegion(string regionId)
    {
        if (regionId == TownModule.SHOWROOM_REGION_ID) return GameSystem.IsConfigOn("Mannequin");
        if (regionId != TownModule.EVENT_REGION_ID) return true;
        if (GameSystem.FindModule<NonstopEventModule>() is not { } studio || !studio.IsEventAvailable()) return false;
        studio.TryUnlockEventRegion();
        return true;
    }

    /// <summary>Travels over the world map, or through a portal when the map is in the same region.</summary>
    /// <param name="map">The name of the map; empty for the region's first.</param>
    /// <param name="cameraSize">The camera's size; 0 to leave the camera to the map.</param>
    public IEnumerator ChangeTo(
        string regionId, string? map, bool silentUpdate, bool exceptCharacter, bool focusDefaultCharacter, float cameraSize, Vector3 cameraPosition)
    {
        yield return FinishOpening();
        if (regionId == townModule.CurrentRegionId)
        {
            if (string.IsNullOrEmpty(map)) map = FirstMapOf(regionId);
            if (map == townModule.CurrentMap)
            {
                if (IsWorldMapOpened()) yield return Hide(keepExternalState: silentUpdate);
                yield break;
            }
            if (!IsWorldMapOpened())
            {
                yield return townPortalModule.PortalTo(map, silentUpdate, exceptCharacter, cameraSize, cameraPosition);
                yield break;
            }
        }
        else if (!IsWorldMapOpened())
        {
            ShowMenus(false, changeEnable: false);
            yield return Show(keepExternalState: silentUpdate, blockRegionSelect: true);
        }
        yield return SwitchRegion(regionId, map, silentUpdate, exceptCharacter, focusDefaultCharacter, cameraSize, cameraPosition);
        ShowMenus(true, changeEnable: false);
        yield return Hide(keepExternalState: silentUpdate);
    }

    /// <summary>Travels behind a curtain. One that is already closed is used for this, and opens at the end.</summary>
    public IEnumerator ChangeWithTransitionTo(
        string regionId, string? map, bool silentUpdate, bool exceptCharacter, TransitionType transitionType, float darkDuration,
        string? noticeTextKey, float cameraSize, Vector3 cameraPosition)
    {
        var before = townModule.CurrentRegionId;
        if (!TransitionManager.OnTransition)
            yield return string.IsNullOrEmpty(noticeTextKey)
                ? TransitionManager.TransitionOn(transitionType, fadeBGM: regionId != before)
                : TransitionManager.TransitionOnWithNotice(I18N.GetText(noticeTextKey), transitionType, fadeBGM: regionId != before);
        yield return FinishOpening();
        if (IsWorldMapOpened()) yield return Hide(keepExternalState: silentUpdate);

        if (Load(regionId, map, silentUpdate, exceptCharacter) && regionId != before) new RegionUpdating { Before = before, After = regionId }.Dispatch();
        if (!cameraSize.Approximately(0))
        {
            camera.OrthographicSize = cameraSize;
            camera.Transform.LocalPosition = cameraPosition;
        }
        yield return WaitFor.Update();
        var rest = darkDuration - TransitionManager.GetDarkElapsedTime();
        if (rest > 0) yield return WaitFor.GameSeconds(rest);
        TransitionManager.TransitionOff();
    }

    /// <summary>Moves the mark of the player to a region, and loads that behind the open world map.</summary>
    public IEnumerator SwitchRegion(
        string regionId, string? map, bool silentUpdate, bool exceptCharacter, bool focusDefaultCharacter, float cameraSize, Vector3 cameraPosition)
    {
        regionSelectable = false;
        if (GameDB.RegionTable.Find(regionId) is { } region) yield return TransferHereMarkAnimation(region);
        if (!Load(regionId, map, silentUpdate, exceptCharacter))
        {
            EngineConsole.Warning("지역 이동에 실패하여 원래 지역으로 돌아갑니다. regionId=" + regionId);
            yield return TransferHereMarkAnimation(currentRegion);
            yield break;
        }

        if (!focusDefaultCharacter || townModule.IsFixedCameraRegion())
        {
            if (cameraSize.Approximately(0)) UpdateRegion(regionId);
            else UpdateRegion(regionId, cameraSize, cameraPosition);
        }
        else if (GameSystem.FindModule<CharacterViewModule>()!.FindCharacter(CharacterViewModule.DEFAULT_CHARACTER_ID) is { } ziriz)
        {
            var size = TownCameraController.GetInitialCameraSize();
            UpdateRegion(regionId, size, GameSystem.FindModule<TownCameraController>()!.CalcRandomCameraPosBasedOnCharacter(ziriz, size));
        }
        else UpdateRegion(regionId);
        yield return WaitFor.Update();
    }

    public void UpdateRegion(string regionId) =>
        UpdateRegion(regionId, TownCameraController.GetInitialCameraSize(), TownCameraController.GetInitialCameraPosition());

    /// <summary>Makes this the current region. The world map then closes onto it, with this size and position of the camera.</summary>
    public void UpdateRegion(string regionId, float cameraSize, Vector3 cameraPosition)
    {
        new RegionUpdating { Before = currentRegion.Id, After = regionId }.Dispatch();
        currentRegion = GameDB.RegionTable.Find(regionId)!;
        foreach (var icon in regionIcons) icon.UpdateLock();
        originalCameraSize = cameraSize;
        originalCameraPosition = cameraPosition;
        ChangeCameraSetting(ZOOM_OUT_CAMERA_SIZE, CalcTargetCameraPosition());
    }

    /// <summary>Waits for a world map that the player has just asked for. Otherwise, it would open during the journey.</summary>
    IEnumerator FinishOpening()
    {
        if (opening is { IsExecuting: true }) yield return WaitFor.Chore(opening);
    }

    static string FirstMapOf(string regionId) => GameDB.RegionTable.Find(regionId)!.Maps[0];

    bool Load(string regionId, string? map, bool silentUpdate, bool exceptCharacter) =>
        townModule.LoadScene(regionId, map, forcedLoad: false, doQuestUpdate: !silentUpdate, exceptCharacter, doResourceUnload: true);

    [Handler("TownCanvas/RegionIcon", ChoreScheme.SingleManaged)]
    IEnumerator Handler_RegionIcon(InputAssistant.Clicked msg)
    {
        var regionId = msg.SceneNode.Name;
        if (ForceTargetId != "" && ForceTargetId != regionId) yield break;
        SoundModule.PlaySound("ButtonClick");
        if (!regionSelectable) yield break;
        ForceTargetId = "";
        if (!IsSelectableRegion(regionId))
        {
            new UnselectableRegionClicked { RegionId = regionId }.Dispatch();
            yield break;
        }

        regionSelectable = false;
        new RegionClicked { RegionId = regionId }.Dispatch();
        yield return StoryStorage.CheckRegionUnlocked(regionId) ? ProcessUnlockedRegionClicked(regionId) : ProcessLockedRegionClicked();
    }

    IEnumerator ProcessUnlockedRegionClicked(string regionId)
    {
        if (regionId != currentRegion.Id || townModule.CurrentMap != FirstMapOf(regionId))
            yield return SwitchRegion(
                regionId, map: null, silentUpdate: true, exceptCharacter: false, focusDefaultCharacter: true, cameraSize: 0, Vector3.Zero);
        yield return Hide(keepExternalState: false);
        // This runs on its own, because the icons can be clicked again meanwhile.
        if (gift is not { IsExecuting: true }) gift = Chore.Execute(AskForGift);
    }

    /// <summary>Asks for the daily gift, after anything else that the town shows first at the new place.</summary>
    IEnumerator AskForGift()
    {
        yield return popupSequence.WaitForNextSequenceReady();
        yield return WaitFor.Reply(new AttendanceModule.CheckAttendanceRequest());
    }

    IEnumerator ProcessLockedRegionClicked()
    {
        yield return AtEnd.GoOn(() => regionSelectable = true);
        yield return ClosableDialog.Show(I18N.GetText("dialog_regionLocked"), I18N.GetText("btn_ok"), DialogOptions.AutoClose).WaitForClose();
    }
}
