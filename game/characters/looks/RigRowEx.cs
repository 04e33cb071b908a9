namespace Varnok;

public static class RigRowEx
{
    /// <summary>Gives a character the base look of a rig, without any chosen costumes.</summary>
    public static void ApplyRow(this CompositeRigCharacter character, RigRow row)
    {
        (character.Info, character.Cosmetic) = (row.Info, row.Cosmetics.FirstOrDefault());
        character.ClearOverrides();
        character.Apply();
    }

    /// <summary>Returns the clothes and hair that a character with this rig has at first; those that it lacks are left out.</summary>
    public static IEnumerable<CostumeItem> GetDefaultCostumes(this RigRow row, string characterId)
    {
        if (row.Info.Jacket is { Length: > 0 } jacket) yield return new(CostumeItemType.Jacket, characterId, jacket);
        if (row.Info.Pants is { Length: > 0 } pants) yield return new(CostumeItemType.Pants, characterId, pants);
        if (row.Cosmetics is [{ Id: { Length: > 0 } cosmetic }, ..]) yield return new(CostumeItemType.Cosmetic, characterId, cosmetic);
    }
}
