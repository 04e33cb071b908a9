/*
 * Keeps the saved mannequins of the showroom in step with the number the player owns. Handlers for
 * closed dialogs, ended cutscenes, finished loading and similar events start the same chore, which
 * goes on only if the showroom is in plain sight. It then plays the opening scene if that is still
 * due, adds the missing mannequins, sets the arrows and turns the camera to the newest one. The
 * arrows are shared by that chore, LastUpdate and the handlers that clear them.
 */
using System.Collections;

namespace Varnok;

/// <summary>Opens the showroom, and adds a mannequin there for each one that the player owns.</summary>
public class MannequinModule : Module
{
    public const string MANNEQUIN_REGION_ID = TownModule.SHOWROOM_REGION_ID;
    public const string ZIRIZ_CHARACTER_ID = "ziriz", VUDIVU_CHARACTER_ID = "vudivu";
    public const string FEMALE_RIG = "MannequinFemale", MALE_RIG = "MannequinMale";

    /// <summary>The quest whose episode must be completed before Vudivu and the male body are available.</summary>
    public const string VUDIVU_UNLOCK_QUEST = "q011008";

    const string START_CUTSCENE = "tc_costumePreset_StartA";
    const int REGION_UNLOCK_STAGE = 9;
    const float LOOK_SECONDS = 0.8f;

    /// <summary>How far the arrow is above the head, in units of the interface.</summary>
    const float ARROW_LIFT = 0.35f;

    [SceneObject("2DRoot/Camera")] readonly Camera camera2D = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera cameraUI = null!;
    [SceneObject("UIRoot/TownCanvas")] readonly Transform townCanvasTr = null!;

    [Injection] readonly TownCutscene townCutscene = null!;
    [Injection] readonly TownModule townModule = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;
    [Injection] readonly StoryQuest storyQuest = null!;
    [Injection] readonly WorldMapModule worldMapModule = null!;

    [Managed] Chore regionEnterChore = null!;
    [Managed] readonly Dictionary<string, SceneNode> tutorialArrows = [];

    List<CharacterRow> mannequinCharaters = [];

    public static int UnlockedMannequinCount => CostumeStorage.Mannequins.Count;
    public static int TotalMannequinCount => SyncResources.Mannequin;

    public static bool IsVudivuUnlocked => StoryStorage.IsEpisodeCompleted(GameDB.QuestTable.IdMap[VUDIVU_UNLOCK_QUEST]);

    /// <summary>The number of owned mannequins that aren't in the showroom yet, as far as there is room.</summary>
    int WaitingCount => Math.Min(TotalMannequinCount, mannequinCharaters.Count) - UnlockedMannequinCount;

    public override void OnRegistered()
    {
        regionEnterChore = Chore.Create(RegionEnterChore);
        // The order of the table is the order of unlocking, because the number of saved mannequins
        // serves as the index of the next row. New mannequins therefore belong behind the existing
        // ones.
        mannequinCharaters = [.. GameDB.CharacterTable.Rows.Where(row => (row.Specialty & CharacterSpecialty.Mannequin) != 0)];
        TryMannequinRegionUnlock();
    }

    /// <summary>Moves the arrows with the mannequins, after the camera has moved.</summary>
    public override void LastUpdate()
    {
        foreach (var (id, arrow) in tutorialArrows)
        {
            if (characterViewModule.FindCharacter(id) is not { } mannequin) continue;
            // The head is in the world of the 2D camera and the arrow in that of the interface, so
            // the position goes through screen coordinates from one to the other.
            var head = cameraUI.ScreenToWorld(camera2D.WorldToScreen(mannequin.GetRigCharacter().GetBonePosition(CharacterParts.HEAD)));
            arrow.Transform.SetPositionXY(head.X, head.Y + ARROW_LIFT);
        }
    }

    public void TryMannequinRegionUnlock()
    {
        // The stage only matters until the region is open. The characters are checked on every
        // call, since Vudivu's quest may be completed long after the region was unlocked.
        if (!StoryStorage.CheckRegionUnlocked(MANNEQUIN_REGION_ID))
        {
            if (!Level.IsCleared(REGION_UNLOCK_STAGE)) return;
            storyQuest.UnlockRegion(MANNEQUIN_REGION_ID);
        }
        LetIn(ZIRIZ_CHARACTER_ID);
        if (IsVudivuUnlocked) LetIn(VUDIVU_CHARACTER_ID);

        static void LetIn(string characterId)
        {
            if (!StoryStorage.CheckCharacterUnlocked(MANNEQUIN_REGION_ID, characterId))
                CharacterViewModule.UpdateCharacterUnlockInfos(MANNEQUIN_REGION_ID, characterId, useSaveNow: true);
        }
    }

    /// <summary>Adds the next mannequin of the table. Returns false when there is none left.</summary>
    public bool UnlockMannequin()
    {
        // With 2 saved, index 2 is the third row, the first one not yet added. Past the end the
        // result is null, which leads to the error.
        if (mannequinCharaters.ElementAtOrDefault(UnlockedMannequinCount) is not { } row)
        {
            EngineConsole.Error($"더이상 언락할 수 있는 마네킹 캐릭터가 없습니다. {UnlockedMannequinCount}/{mannequinCharaters.Count}");
            return false;
        }
        CostumeStorage.Mannequins[row.Id] = new() { Id = row.Id, Rig = row.Rig };
        StorageModule.SaveNow<CostumeStorage>();
        characterViewModule.FindCharacter(row.Id)?.UpdateCharacterParts(refreshRig: true);
        return true;
    }

    /// <summary>Whether new mannequins can appear: the player is in the showroom, and nothing else is on the screen.</summary>
    public bool IsMannequinUnlockableState() =>
        townModule.CurrentRegionId == MANNEQUIN_REGION_ID && TownHud.IsInPlainSight() && !TownTutorial.IsLeading();

    public void CheckMannequinRegionEnter() => regionEnterChore.Execute();

    /// <summary>Shows arrows above the mannequins until the player has opened the menu of one.</summary>
    public void InitMannequinTutorialArrow()
    {
        // Old arrows must go first: Add throws if an id is already in the dictionary, and this
        // method runs after each successful check of the showroom.
        ClearTutorialArrows();
        if (BasicStorage.MannequinMenuSeen) return;
        foreach (var id in CostumeStorage.Mannequins.Keys)
            if (characterViewModule.FindCharacter(id) != null)
                tutorialArrows.Add(id, HintArrow.Point(townCanvasTr, HintArrow.DOWN));
    }

    public void ClearTutorialArrows()
    {
        foreach (var arrow in tutorialArrows.Values) TemplatePool.Despawn(arrow);
        tutorialArrows.Clear();
    }

    IEnumerator RegionEnterChore()
    {
        // The state is judged after this wait and not inside the event that started the chore.
        yield return WaitFor.Update();
        if (!IsMannequinUnlockableState()) yield break;
        // Remembered before anything is added, because each unlock lowers WaitingCount. If the
        // only waiting mannequin is added before the scene, the count is 0 afterwards, yet the
        // camera must still show it.
        var hasNew = WaitingCount > 0;
        if (!BasicStorage.MannequinRegionCutscenePlayed)
        {
            // The first mannequin must be there already, because the scene talks about it.
            if (UnlockedMannequinCount == 0 && WaitingCount > 0) UnlockMannequin();
            yield return townCutscene.PlayEventCutscene(START_CUTSCENE, nameof(MannequinModule));
            // Set only once the scene is over, so a chore that is stopped during it leaves the
            // scene due for a later visit.
            BasicStorage.MannequinRegionCutscenePlayed = true;
            StorageModule.SaveNow<BasicStorage>();
        }
        // The count is read once, at the start. Comparing with WaitingCount in each round would
        // stop halfway, as it shrinks while left does too.
        for (var left = WaitingCount; left > 0; left--) UnlockMannequin();
        InitMannequinTutorialArrow();
        // Rows are added in order, so the last index below the saved count is the newest
        // mannequin.
        if (hasNew) yield return LookAt(mannequinCharaters[UnlockedMannequinCount - 1].Id);
    }

    IEnumerator LookAt(string mannequinId)
    {
        TownCameraController.SetCameraMode(TownCameraController.State.Focus);
        // The way back is registered before the camera starts to move. The wait below lasts as
        // long as the movement, hence the shared constant.
        yield return AtEnd.GiveBack(TownCameraController.EndFocus);
        TownCameraController.FocusCharacter(mannequinId, camera2D.OrthographicSize, Vector3.UnitY, LOOK_SECONDS);
        yield return WaitFor.GameSeconds(LOOK_SECONDS);
    }

    /// <summary>Offers to go to the showroom, where new mannequins appear.</summary>
    [Handler(ChoreScheme.SingleManaged)]
    IEnumerator Handler(RunwayMileageRewardItem.MannequinAdded msg)
    {
        // If the message brings 3 but only 1 is waiting, the text speaks of one. With nothing
        // waiting, no question is asked.
        var count = Math.Min(msg.Count, WaitingCount);
        if (count <= 0) yield break;
        var text = count == 1 ? I18N.GetText("desc_costumePreset_19") : I18N.GetFormatText("desc_costumePreset_15", count);
        // Read before the question is shown, because the question may take the focus itself.
        var giver = DialogModule.FocusedDialog;
        var question = BasicDialog.Show(
            I18N.GetText("desc_costumePreset_16"), text, I18N.GetText("desc_costumePreset_5"), I18N.GetText("btn_later"), DialogOptions.AutoCloseChildDialog);
        yield return question.WaitForClose();
        if (!question.IsConfirmed) yield break;
        if (giver is { IsInitialized: true })
        {
            giver.Close();
            yield return giver.WaitForClose();
        }
        // No journey is needed here, since the closing dialogs already trigger the check through
        // the handler of Dialog.Closed. Nothing is added in this method; the mannequins stay
        // waiting until the chore finds the showroom in plain sight.
        if (townModule.CurrentRegionId == MANNEQUIN_REGION_ID) yield break;
        yield return TownCanvasController.Block();
        yield return worldMapModule.ChangeTo(
            MANNEQUIN_REGION_ID, map: null, silentUpdate: true, exceptCharacter: false, focusDefaultCharacter: false, cameraSize: 0, Vector3.Zero);
    }

    [Handler]
    void Handler(DialogModule.Focused msg)
    {
        // Opening the menu once ends the hints for good: the saved flag makes
        // InitMannequinTutorialArrow return early from then on.
        if (msg.Dialog is not MannequinDialog || BasicStorage.MannequinMenuSeen) return;
        ClearTutorialArrows();
        BasicStorage.MannequinMenuSeen = true;
        StorageModule.Save<BasicStorage>();
    }

    [Handler]
    void Handler(TownCutscene.CutsceneEnded msg)
    {
        // Runs before the check, as the episode that lets Vudivu in may have been completed since
        // the last call.
        TryMannequinRegionUnlock();
        CheckMannequinRegionEnter();
    }

    [Handler]
    void Handler(TownModule.LoadCompleted msg)
    {
        // Outside the showroom the chore ends before it reaches the arrows, so they have to be
        // removed here.
        ClearTutorialArrows();
        CheckMannequinRegionEnter();
    }

    [Handler] void Handler(TownTutorial.TotallyFinished msg) => CheckMannequinRegionEnter();
    [Handler] void Handler(TownPopupSequenceModule.Finished msg) => CheckMannequinRegionEnter();
    [Handler] void Handler(Dialog.Closed msg) => CheckMannequinRegionEnter();
    [Handler] void Handler(TransitionModule.Ended msg) => CheckMannequinRegionEnter();
    [Handler] void Handler(WorldMapModule.WorldMapClosed msg) => CheckMannequinRegionEnter();
    /// <summary>
    /// The arrows return through the check that WorldMapClosed starts, just as CutsceneEnded brings
    /// them back after a cutscene.
    /// </summary>
    [Handler] void Handler(WorldMapModule.WorldMapOpened msg) => ClearTutorialArrows();
    [Handler] void Handler(TownCutscene.CutsceneStarted msg) => ClearTutorialArrows();
}
