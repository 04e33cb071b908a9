namespace Varnok;

/// <summary>Makes characters that are drawn as part of a canvas, as inside dialogs.</summary>
public static class RigCharacterHelper
{
    /// <summary>Makes a character in place of everything that lies below the rectangle.</summary>
    public static CompositeRigCharacter CreateCharacterGraphic(RectTransform rect)
    {
        rect.ClearChildren();
        var character = new CompositeRigCharacter();
        character.Setup(rect, RigSkeletonType.Graphic);
        character.Layer = "UI";
        return character;
    }

    /// <summary>Dresses a figure like a character, in the clothes that the character currently wears.</summary>
    public static void ApplyCharacter(CompositeRigCharacter character, string characterId)
    {
        character.ApplyRow(RigDB.GetRow(CostumeStorage.GetRigId(characterId)!));
        GameSystem.FindModule<WardrobeModule>()!.UpdateCharacterParts(characterId, character);
    }

    public static CompositeRigCharacter InitCharacterGraphic(string characterId, RectTransform rect)
    {
        var character = CreateCharacterGraphic(rect);
        ApplyCharacter(character, characterId);
        return character;
    }

    /// <param name="skeleton">The skeleton of the character; null when it has no body.</param>
    public static CompositeRigCharacter InitCharacterGraphic(string characterId, RectTransform rect, out RigSkeletonGraphic? skeleton)
    {
        var character = InitCharacterGraphic(characterId, rect);
        var rig = character.GetRigCharacter();
        skeleton = rig.IsInitialized ? rig.GetRigSkeleton() as RigSkeletonGraphic : null;
        return character;
    }
}
