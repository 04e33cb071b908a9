/*
 * Three buttons move clothes between a mannequin and a main character, and a fourth hands the
 * mannequin to the wardrobe. The body of the mannequin decides who the partner of the first button
 * is, while the other two buttons each impose a body along with the clothes. Changes go straight
 * to CostumeStorage, are saved at once, and are then shown on the figure in the town and on the
 * six previews. While the wardrobe is open the dialog is only hidden, and it waits for the Closing
 * message before it takes the focus back.
 */
using System.Collections;
using static Varnok.MannequinModule;

namespace Varnok;

/// <summary>The menu beside a mannequin: gives its clothes to a main character, copies theirs, or opens the wardrobe for it.</summary>
public class MannequinDialog : Dialog
{
    const float SLIDE_SECONDS = 0.5f;

    [Injection] readonly WardrobeModule wardrobeModule = null!;
    [Injection] readonly CharacterViewModule characterViewModule = null!;

    /// <summary>Two figures for each of the three buttons: the mannequin, then the main character.</summary>
    readonly List<CompositeRigCharacter> previews = [];
    /// <summary>
    /// Show sets this before the dialog is handed to DialogModule, because OnSetup already needs it
    /// to fill the previews.
    /// </summary>
    Character targetCharacter = null!;

    public override string TemplateName => "UI/MannequinDialog";

    string MannequinId => targetCharacter.CharacterId;
    /// <summary>
    /// This is read from the storage each time and includes an overriding body, so PartnerId and
    /// the texts of the first button switch as soon as DressLike has changed the rig.
    /// </summary>
    bool IsMale => CostumeStorage.GetRigId(MannequinId) == MALE_RIG;
    string PartnerId => IsMale ? VUDIVU_CHARACTER_ID : ZIRIZ_CHARACTER_ID;

    public static MannequinDialog Show(Character targetCharacter)
    {
        var options = DialogOptions.AutoClose | DialogOptions.NoBackground | DialogOptions.Stackable;
        var dialog = new MannequinDialog { targetCharacter = targetCharacter, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        // The order of creation, button by button and left before right, must match the array of
        // ids in UpdateButtons, which pairs them by position.
        for (var button = 1; button <= 3; button++)
            foreach (var side in (string[])["CharacterLeft", "CharacterRight"])
                previews.Add(RigCharacterHelper.CreateCharacterGraphic(FindInButton(button, side)));
        Tr.SetChildActiveByName("TipButton", GameSystem.FindModule<RunwayMileage>() is { IsUnlocked: true });
        UpdateButtons();
        return true;
    }

    protected override void OnCleanup()
    {
        foreach (var preview in previews) preview.Cleanup();
        previews.Clear();
        base.OnCleanup();
    }

    protected override IEnumerator InAnimation()
    {
        SetSurroundingsVisible(false);
        SoundModule.PlaySound(PopupOpenSound);
        Tr.SetActive(true);
        yield return TweenAnimation.SlideX(Tr, Tr.Rect.width, 0, SLIDE_SECONDS, Easing.CubicOut);
    }

    protected override IEnumerator OutAnimation()
    {
        yield return AtEnd.GoOn(() =>
        {
            // Hiding for the wardrobe runs this animation too, but then IsClose is false and the
            // counters and the menu stay hidden.
            if (IsClose) SetSurroundingsVisible(true);
        });
        SoundModule.PlaySound(PopupCloseSound, delay: 0.2f);
        // The slide starts from the current position, so a dialog that hasn't fully slid in
        // doesn't jump first.
        yield return TweenAnimation.SlideX(Tr, Tr.AnchoredPosition.X, Tr.Rect.width, SLIDE_SECONDS, Easing.CubicIn);
        Tr.SetActive(false);
    }

    /// <summary>Shows or hides the player's counters and the town's menu, which would otherwise come back behind the wardrobe.</summary>
    static void SetSurroundingsVisible(bool isVisible)
    {
        const string TAG = nameof(MannequinDialog);
        new PlayerStatus.SetVisibleCall { Tag = TAG, VisibleStatus = isVisible ? StatusType.All : StatusType.None, ChangeEnable = isVisible }.Dispatch();
        new TownMenu.SetVisibleCall { Tag = TAG, VisibleStatus = isVisible ? MenuType.All : MenuType.None }.Dispatch();
    }

    static void ShowLockedNotice()
    {
        var quest = GameDB.QuestTable.IdMap[VUDIVU_UNLOCK_QUEST];
        var text = I18N.GetFormatText("desc_costumeUnlockEpisode", quest.ChapterNum, quest.EpisodeNum);
        BasicDialog.Show(I18N.GetText("desc_costumePreset_14"), text, I18N.GetText("btn_ok"), DialogOptions.AutoClose);
    }

    RectTransform FindInButton(int button, string name) => Tr.FindChildByPath<RectTransform>($"Btn_MannequinSelect_{button}/{name}")!;

    void UpdateButtons()
    {
        FindInButton(1, "TextForZiriz").SetActive(!IsMale);
        FindInButton(1, "TextForVudivu").SetActive(IsMale);
        // The first button is locked only for a male mannequin, whose partner is Vudivu; the third
        // one always concerns Vudivu.
        FindInButton(1, "Lock").SetActive(IsMale && !IsVudivuUnlocked);
        FindInButton(3, "Lock").SetActive(!IsVudivuUnlocked);
        string[] shown = [MannequinId, PartnerId, MannequinId, ZIRIZ_CHARACTER_ID, MannequinId, VUDIVU_CHARACTER_ID];
        foreach (var (preview, id) in previews.Zip(shown)) RigCharacterHelper.ApplyCharacter(preview, id);
    }

    /// <summary>Copies the clothes of one character to another. Returns false when nothing changed.</summary>
    /// <param name="skipUnknown">Keeps what the other wears where the first one wears nothing.</param>
    bool ApplyCharacterParts(string from, string to, bool skipUnknown)
    {
        // The single | makes all three copies run. With ||, a changed jacket would end the
        // expression and leave pants and hair as they were.
        var isChanged = Copy(CostumeItemType.Jacket, skipUnknown) | Copy(CostumeItemType.Pants, skipUnknown) | Copy(CostumeItemType.Cosmetic, skipUnknown);
        // The colour follows the hair: it is copied only when the giver has a real hair item, and
        // then even an empty colour replaces the old one, whatever skipUnknown says.
        if (Worn(CostumeItemType.Cosmetic).ItemType == CostumeItemType.Cosmetic) isChanged |= Copy(CostumeItemType.HairColor, skip: false);
        return isChanged;

        CostumeItem Worn(CostumeItemType slot) => wardrobeModule.Get(slot, from, withReserved: false, withDefault: true);
        bool Copy(CostumeItemType slot, bool skip) => wardrobeModule.Set(slot, to, Worn(slot), skip);
    }

    void DressLike(string partnerId, string rig)
    {
        // This must be read before the override is written, as GetRigId would return the new rig
        // afterwards. For a male mannequin and FEMALE_RIG it is true, and the override is applied
        // to the storage before the clothes are copied.
        var isRigChanged = CostumeStorage.GetRigId(MannequinId) != rig;
        if (isRigChanged)
        {
            CostumeStorage.OverrideMannequinRig[MannequinId] = rig;
            CostumeStorage.ApplyMannequinOverrides();
        }
        // The copy stands on the left so that it runs even when the rig has changed; the other way
        // round, || would skip it. A new rig alone is also reason enough to save.
        if (ApplyCharacterParts(partnerId, MannequinId, skipUnknown: false) || isRigChanged) StorageModule.SaveNow<CostumeStorage>();
        targetCharacter.UpdateCharacterParts(refreshRig: isRigChanged);
        UpdateButtons();
    }

    [Handler("./Btn_MannequinSelect_1")]
    void Handler_GiveLook(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        if (IsMale && !IsVudivuUnlocked)
        {
            ShowLockedNotice();
            return;
        }
        // Slots that are empty on the mannequin leave the partner's clothes alone, whereas
        // DressLike copies empty slots too.
        if (ApplyCharacterParts(MannequinId, PartnerId, skipUnknown: true)) StorageModule.SaveNow<CostumeStorage>();
        // The partner may not be found in the town; the clothes are stored all the same.
        characterViewModule.FindCharacter(PartnerId)?.UpdateCharacterParts(refreshRig: false);
        UpdateButtons();
    }

    [Handler("./Btn_MannequinSelect_2")]
    void Handler_LikeZiriz(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        DressLike(ZIRIZ_CHARACTER_ID, FEMALE_RIG);
    }

    [Handler("./Btn_MannequinSelect_3")]
    void Handler_LikeVudivu(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        if (IsVudivuUnlocked) DressLike(VUDIVU_CHARACTER_ID, MALE_RIG);
        else ShowLockedNotice();
    }

    /// <summary>Opens the wardrobe. Meanwhile this dialog can't have the focus, or it would catch Escape and come back too early.</summary>
    [Handler("./Btn_MannequinDressroom", ChoreScheme.SingleManaged)]
    IEnumerator Handler_Dressroom(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        Options |= DialogOptions.Unfocusable;
        // This undoes the flag when the handler ends, also after a refused request. The flag must
        // go before the focus is asked for, and the previews are redrawn because the wardrobe may
        // have changed body or clothes.
        yield return AtEnd.GoOn(() =>
        {
            Options &= ~DialogOptions.Unfocusable;
            UpdateButtons();
            dialogModule.UpdateFocusTo(this);
        });
        dialogModule.UpdateFocusTo(null);
        Hide();
        var request = new WardrobeCanvasController.EnterRequest { TargetCharacter = targetCharacter };
        yield return WaitFor.Reply(request);
        // A refused request opens no screen, so waiting for its Closing message could leave the
        // dialog hidden and without focus.
        if (request.Success) yield return WaitFor.Message<WardrobeCanvasController.Closing>();
    }

    /// <summary>Opens the runway mileage, where the player can get more mannequins.</summary>
    [Handler("./TipButton", ChoreScheme.SingleManaged)]
    IEnumerator Handler_TipButton(InputAssistant.Clicked msg)
    {
        SoundModule.PlaySound("ButtonClick");
        // The transition covers the screen first, so the change from one dialog to the other isn't
        // seen.
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        Close();
        RunwayMileageDialog.Show(DialogOptions.AutoCloseChildDialog | DialogOptions.NoBackground);
    }

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);

    [Handler("./Background")]
    void Handler_Background(InputAssistant.PointerClicked msg)
    {
        if (IsInteractable) Cancel(DialogCancelType.Close);
    }
}
