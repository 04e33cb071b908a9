namespace Workbench;

/// <summary>What plays can expect of characters.</summary>
static class CharacterValues
{
    [PlayValue("characters")]
    static int Count() => EntitySystem.GetSnapshotList<CompositeRigCharacter>().Count;
}
