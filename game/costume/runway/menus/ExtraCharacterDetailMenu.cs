/*
 * Offers the unlocked characters other than the selected one and places the chosen one beside it
 * on the runway. SetupMenu fills the list, resets the choice to nobody and starts a chore that
 * draws the portraits with one model. Each item shows two portraits, the selected character's and
 * its own; the first is drawn once, on the menu's button, and copied from there.
 * ChangeExtraCharacter can also be called from outside and does the same as a click on an item.
 */
using System.Collections;
using static Varnok.TownUtility;

namespace Varnok;

/// <summary>The photo studio's menu of characters to stand beside the first one. It starts with nobody each time.</summary>
public class ExtraCharacterDetailMenu(CharacterAnimation extraCharacterAnimation) : ScreenshotDetailMenu
{
    public const string NONE_EXTRA_CHARACTER_NAME = "none";

    const string USER = "Character/User", EXTRA = "Character/Extra";

    [SceneObject(BUTTONS + "/ExtraCharacterButton")] readonly RectTransform extraCharacterButtonTr = null!;

    [Injection] readonly RunwayCanvasController canvasController = null!;
    [Managed] Chore? portraitChore;
    [Managed] PortraitDouble? model;

    string selectedExtraCharacterId = NONE_EXTRA_CHARACTER_NAME;

    [TemplatePool("UI/ExtraCharacterMenu", PANEL, "ExtraCharacterMenu")] public override RectTransform MenuTr { get; set; } = null!;

    protected override string SelectedName => selectedExtraCharacterId;

    public override void SetupMenu()
    {
        ClearCharacters();
        foreach (var row in GameDB.CharacterTable.Rows)
            if (row.Id != canvasController.SelectedCharacterId && !WardrobeModule.IsMannequin(row.Id) && StoryStorage.CheckCharacterUnlocked(row.Id))
                AddItem(row.Id);
        // The item for nobody is always in the list, so a count of 1 means that there is no one to
        // choose, and the button is hidden.
        extraCharacterButtonTr.SetActive(ItemListTr.ChildCount > 1);
        ChangeExtraCharacter(NONE_EXTRA_CHARACTER_NAME);
        model = new();
        // Starts after the items are added, because the chore goes through them.
        portraitChore = Chore.Execute(PortrayCharacters(model));
    }

    /// <summary>Shows another character beside the first one; when there is none, the first one stands in the middle.</summary>
    public void ChangeExtraCharacter(string id)
    {
        var extra = canvasController.ExtraRigCharacter;
        var isAlone = id == NONE_EXTRA_CHARACTER_NAME;
        extraCharacterAnimation.Stop();
        if (isAlone) extra.Tr.SetActive(false);
        else
        {
            RigCharacterHelper.ApplyCharacter(extra, id);
            extraCharacterAnimation.PlayIdle(CharacterAnimation.IdleAnimType.DressRoom, queueAtTail: false);
        }
        // The first character mirrors the extra one's place: with the extra at 110 it moves to
        // -110, so the pair stays centred. Alone, it returns to 0.
        canvasController.RigCharacter.Tr.LocalPosition = new(isAlone ? 0 : -extra.Tr.LocalPosition.X, 0, 0);
        selectedExtraCharacterId = id;
        UpdateListItems(updateScroll: false);
    }

    protected override void OnCleanup()
    {
        ClearCharacters();
        base.OnCleanup();
    }

    protected override void ShowOnButton(Transform item)
    {
        var isAlone = item.Name == NONE_EXTRA_CHARACTER_NAME;
        extraCharacterButtonTr.SetChildActiveByName("Image", isAlone);
        extraCharacterButtonTr.SetChildActiveByName("Character", !isAlone);
        // The portraits stay as they are, since the group that holds them has just been hidden.
        if (isAlone) return;
        CopyPortrait(item, extraCharacterButtonTr, USER);
        CopyPortrait(item, extraCharacterButtonTr, EXTRA);
    }

    protected override void Choose(string itemName) => ChangeExtraCharacter(itemName);

    /// <summary>Returns the frame of a portrait. People have large heads, so theirs is higher above the neck.</summary>
    static BakeCharacterData? FrameOf(BodyType bodyType) => bodyType switch
    {
        BodyType.Female or BodyType.Male => BakeCharacterData.Around("neck", new(0, 0.14f), size: 0.8f),
        BodyType.Dog01 or BodyType.Dog02 => BakeCharacterData.Around("spine", new(0.1f, -0.08f), size: 0.75f),
        BodyType.Cat01 => BakeCharacterData.Around(CharacterParts.HEAD, new(0.01f, -0.1f), size: 0.75f),
        _ => null
    };

    static void CopyPortrait(Transform from, Transform to, string path)
    {
        var (source, target) = (PictureOf(from, path), PictureOf(to, path));
        target.Sprite = source.Sprite;
        // The enabled state goes along with the sprite, so that an image switched off in the
        // source doesn't show up as an empty box in the copy.
        target.Enabled = source.Enabled;
    }

    static void Portray(PortraitDouble model, Image picture, string characterId)
    {
        // Read from the model, so the model must be dressed as the character before this call. A
        // body type without a frame is logged, and its picture is left alone.
        var bodyType = model.Figure.GetBodyType();
        if (FrameOf(bodyType) is { } frame) model.Portray(picture, frame);
        else EngineConsole.Error($"ExtraCharacterDetailMenu.BakeMainCharacterImage, 유효하지 않은 BodyType의 캐릭터입니다, characterId={characterId}, bodyType={bodyType}");
    }

    /// <summary>Makes the portraits, one per frame.</summary>
    IEnumerator PortrayCharacters(PortraitDouble model)
    {
        // The selected character comes first, because the loop copies its finished portrait from
        // the button to each item.
        model.Figure.DressLike(canvasController.RigCharacter);
        Portray(model, PictureOf(extraCharacterButtonTr, USER), canvasController.SelectedCharacterId);
        // Skips the item for nobody, which has no portrait. ToList fixes the items beforehand, as
        // the loop runs over many frames.
        foreach (var item in Items.Skip(1).ToList())
        {
            yield return WaitFor.Update();
            CopyPortrait(extraCharacterButtonTr, item, USER);
            RigCharacterHelper.ApplyCharacter(model.Figure, item.Name);
            Portray(model, PictureOf(item, EXTRA), item.Name);
        }
    }

    void ClearCharacters()
    {
        // The chore uses both the items and the model, so it is cancelled before they go.
        portraitChore.SafeCancel();
        RemoveAddedItems();
        Smart.Cleanup(ref model);
    }

    [Handler("ExtraCharacterItem")] void Handler(InputAssistant.Clicked msg) => Click(msg);
}
