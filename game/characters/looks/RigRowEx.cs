namespace Varnok;

public static class RigRowEx
{
    /// <summary>Gives a character the base look of a rig, without any costume.</summary>
    public static void ApplyRow(this CompositeRigCharacter character, RigRow row)
    {
        (character.Info, character.Cosmetic) = (row.Info, row.Cosmetics.FirstOrDefault());
        character.ClearOverrides();
        character.Apply();
    }
}
