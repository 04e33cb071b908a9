namespace Varnok;

/// <summary>Characters inside of dialogs, drawn with their canvas.</summary>
public static class RigCharacterHelper
{
    /// <summary>In place of all that lies below the rectangle.</summary>
    public static CompositeRigCharacter CreateCharacterGraphic(RectTransform rect)
    {
        rect.ClearChildren();
        var character = new CompositeRigCharacter();
        character.Setup(rect, RigSkeletonType.Graphic);
        character.Layer = "UI";
        return character;
    }

    /// <summary>In the clothes that the character wears at the moment.</summary>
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

    /// <param name="skeleton">None when the character has no body.</param>
    public static CompositeRigCharacter InitCharacterGraphic(string characterId, RectTransform rect, out RigSkeletonGraphic? skeleton)
    {
        var character = InitCharacterGraphic(characterId, rect);
        var rig = character.GetRigCharacter();
        skeleton = rig.IsInitialized ? rig.GetRigSkeleton() as RigSkeletonGraphic : null;
        return character;
    }
}
