namespace Varnok;

/// <summary>What characters do when they are tapped.</summary>
public class CharacterInteraction : Module
{
    /// <summary>A mannequin that nobody has dressed yet does not answer.</summary>
    public static bool IsSelectable(Character? character) =>
        character != null && (!character.IsMannequin || CostumeStorage.Mannequins.ContainsKey(character.CharacterId));

    // Nobody has anything to offer yet, and a selection that stayed open would hold everybody still.
    [Handler]
    void Handler(TownCanvasController.CharacterSelectionStarted msg) => new TownCanvasController.CharacterSelectionEnded().EnqueueDispatch();
}
