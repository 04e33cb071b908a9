namespace Workbench;

/// <summary>What plays can expect of characters.</summary>
static class CharacterValues
{
    [PlayValue("characters", IsFleeting = true)]
    static int Count() => EntitySystem.GetSnapshotList<CompositeRigCharacter>().Count;
}
