/*
 * Bakes portraits of characters in their current clothes, keeps them in a shared dictionary and
 * lets the player switch the wardrobe to another character from a list of them.
 * BakeCharacterShortcutIcon fills CharacterThumbnails, and RebuildCharacterShortcuts makes list
 * entries that are later found again by character id. A click on an entry and a
 * ChangeTargetCharacterRequest both lead to ChangeTargetCharacter, and neither starts a switch
 * while TakesInput is false. The switch replaces targetCharacter during a transition, then sets up
 * the wardrobe and opens a suitable tab.
 */
using System.Collections;

namespace Varnok;

// The part of the wardrobe's screen that shows the portraits of all characters and switches between them.
public partial class WardrobeCanvasController
{
    const string SELECT_BUTTON = "LeftButtons/CharacterSelectButton", PORTRAIT = "CharacterImage/Image";

    /// <summary>Portraits in the current clothes, by character id. Those of the main characters exist as long as the town.</summary>
    public static readonly Dictionary<string, Sprite> CharacterThumbnails = [];

    [SceneObject("2DRoot/CharacterView")] readonly Transform characterView = null!;
    [Template(TEMPLATE, ChildPath = SELECT_BUTTON)] readonly RectTransform characterSelectButton = null!;
    [Template(TEMPLATE, ChildPath = SELECT_BUTTON + "/Name")] readonly Text selectedShortcutName = null!;
    [Template(TEMPLATE, ChildPath = SELECT_BUTTON + "/" + PORTRAIT)] readonly Image selectedShortcutImage = null!;
    [Template(TEMPLATE, ChildPath = SELECT_BUTTON + "/Arrow")] readonly Transform shortcutArrow = null!;
    [Template(TEMPLATE, ChildPath = SELECT_BUTTON + "/List")] readonly Transform shortcutList = null!;
    [Template(TEMPLATE, ChildPath = SELECT_BUTTON + "/ListItem")] readonly SceneNode defaultCharacterButton = null!;

    /// <summary>Returns the frame of a portrait, in units of the town. People have large heads and need a wider one than animals.</summary>
    static TownUtility.BakeCharacterData? PortraitFrameOf(BodyType bodyType) => bodyType switch
    {
        BodyType.Female or BodyType.Male => TownUtility.BakeCharacterData.Around(CharacterParts.PUPIL_FRONT, new(0.01f, 0.02f), size: 0.68f),
        BodyType.Dog01 or BodyType.Dog02 => TownUtility.BakeCharacterData.Around(CharacterParts.RIG, new(0.02f, 0.07f), size: 0.525f),
        BodyType.Cat01 => TownUtility.BakeCharacterData.Around(CharacterParts.HEAD, new(-0.05f, 0.01f), size: 0.525f),
        _ => null
    };

    /// <summary>
    /// The dictionary owns the textures of the portraits, so they are destroyed while its entries
    /// can still be reached.
    /// </summary>
    static void ClearCharacterThumbnails()
    {
        foreach (var portrait in CharacterThumbnails.Values) EngineObject.Destroy(portrait.Texture);
        CharacterThumbnails.Clear();
    }

    /// <summary>
    /// Specialty is a set of flags, so a character that has others besides Customizable qualifies
    /// too. All portraits are baked within this one call, not spread over frames.
    /// </summary>
    void BakeCustomizableCharacters()
    {
        foreach (var row in GameDB.CharacterTable.Rows)
            if ((row.Specialty & CharacterSpecialty.Customizable) != 0)
                BakeCharacterShortcutIcon(row.Id);
    }

    /// <summary>Makes the portrait from a second figure, because it would stop the animation of the one in the town.</summary>
    Sprite? BakeCharacterShortcutIcon(string characterId)
    {
        var bodyType = RigDB.GetRow(CostumeStorage.GetRigId(characterId)!).Info.BodyType;
        if (PortraitFrameOf(bodyType) is not { } frame)
        {
            // Without a frame for the body nothing is baked, and a portrait made earlier stays in
            // the dictionary.
            EngineConsole.Error("WardrobeCanvasController.BakeCharacterShortcutIcon, 유효하지 않은 BodyType의 캐릭터입니다, "
                + $"characterId={characterId}, bodyType={bodyType}");
            return null;
        }
        var figure = new CompositeRigCharacter();
        figure.Setup(null, RigSkeletonType.Animation);
        figure.Tr.SetParent(characterView, keepWorld: false);
        figure.Tr.LocalScale = TownCharacter.DEFAULT_LOCAL_SCALE;
        RigCharacterHelper.ApplyCharacter(figure, characterId);
        var portrait = TownUtility.BakeCharacterImage(figure.GetRigCharacter(), selectedShortcutImage, frame)!;
        figure.Cleanup();
        // Baking again, as Checkout does after a change of clothes, replaces the entry. The old
        // texture is destroyed here because the dictionary no longer leads to it.
        if (CharacterThumbnails.Remove(characterId, out var old)) EngineObject.Destroy(old.Texture);
        return CharacterThumbnails[characterId] = portrait;
    }

    bool HasNews(Character character) => wardrobeModule.HasAnyUnseenCostume(character.CharacterId, characterViewModule);

    /// <summary>Makes the list of portraits, one per frame.</summary>
    IEnumerator RebuildCharacterShortcuts()
    {
        shortcutList.ClearChildren();
        var ids = characterViewModule.GetCharacters().Where(character => !character.IsMannequin).Select(character => character.CharacterId);
        // The ids are copied before the first wait, so characters that come or go in the following
        // frames can't disturb the loop. Mannequins and ids without a row in the character table
        // get no entry.
        foreach (var id in ids.Where(id => GameDB.CharacterTable.Find(id) != null).ToList())
        {
            var entry = EngineObject.Instantiate(defaultCharacterButton);
            // The name is the key of the entry: UpdateCharacterShortcut searches for it, and the
            // click handler reads the character's id from it.
            entry.Name = id;
            entry.Transform.SetParent(shortcutList, keepWorld: false);
            entry.SetActive(true);
            entry.FindChild<Image>(PORTRAIT)!.Sprite = BakeCharacterShortcutIcon(id);
            // Five characters take five frames. UpdateCharacterShortcut may run in between, and
            // skips those that have no entry yet.
            yield return WaitFor.Update();
        }
    }

    void UpdateCharacterShortcut()
    {
        // Mannequins have no entry in the list, so the button keeps showing what it showed before.
        if (Target.IsMannequin) return;
        TextExForLocalize.SetText(selectedShortcutName, Target.GetCharacterName());
        selectedShortcutImage.Sprite = CharacterThumbnails.GetValueOrDefault(Target.CharacterId);
        foreach (var character in characterViewModule.GetCharacters())
        {
            if (shortcutList.FindChildByName(character.CharacterId) is not { } entry) continue;
            entry.SetChildActiveByName("Selected", character == Target);
            entry.SetChildActiveByName("NewMark", HasNews(character));
        }
    }

    void SetCharacterShortcutVisible(bool status)
    {
        // Refreshed before the list appears, so that the marks for the chosen character and for
        // new costumes are current. Closing needs no refresh.
        if (status) UpdateCharacterShortcut();
        shortcutList.SetActive(status);
        shortcutArrow.SetLocalScaleX(status ? -1 : 1);
    }

    /// <summary>Dresses another character. Anything that the previous one was only trying on is forgotten.</summary>
    IEnumerator ChangeTargetCharacter(Character character)
    {
        // The list closes even when the current character was picked again, which then ends the
        // chore without a transition.
        SetCharacterShortcutVisible(false);
        if (character == Target) yield break;
        yield return TransitionManager.TransitionOn(TransitionType.Focus, fadeBGM: false);
        // The steps below work on the new character, so the change must come before them, and
        // after the transition has begun.
        targetCharacter = character;
        UpdateCharacterShortcut();
        SetupCharacterWardrobe();
        // Keeps the open tab where possible. Jackets are the choice when no tab is open, or when
        // the colours are open and the character has none. If that tab is empty, the first filled
        // one is taken: with no jackets and no pants but one hat, the cosmetic tab opens. OpenTab
        // sets activeTab, so it isn't null on the next line.
        OpenTab(OrWhereClothesAre(activeTab == null || activeTab == customizeTab && !isCustomizable ? jacketTab : activeTab));
        ZoomRunwayCanvas(activeTab!.ShowsFace);
        new TargetCharacterChanged { TargetCharacter = character }.Dispatch();
        TransitionManager.TransitionOff();
    }

    [RequestHandler]
    IEnumerator Handler(ChangeTargetCharacterRequest request)
    {
        if (TakesInput && request.TargetCharacter != null)
        {
            Run(ChangeTargetCharacter(request.TargetCharacter));
            // An accepted request is answered after the switch has ended. The wait is left out
            // when no errand is running any more.
            if (IsBusy) yield return WaitFor.Chore(errand!);
        }
        // Sent in any case, also when input is refused or no character is given, so that the
        // requester isn't left waiting.
        request.Reply();
    }

    [Handler("./CharacterSelectButton")]
    void Handler_CharacterSelectButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        SetCharacterShortcutVisible(!shortcutList.Node.ActiveSelf);
    }

    [Handler("./CharacterShortcut")]
    void Handler_CharacterShortcut(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        // The clicked node is a list entry, whose name is a character id. If no such character is
        // found, nothing happens beyond the sound.
        if (characterViewModule.FindCharacter(msg.SceneNode.Name) is { } character) Run(ChangeTargetCharacter(character));
    }
}
