namespace Varnok;

/// <summary>What characters do when they are tapped.</summary>
public class CharacterInteraction : Module
{
    // Nobody has anything to offer yet, and a selection that stayed open would hold everybody still.
    [Handler]
    void Handler(TownCanvasController.CharacterSelectionStarted msg) => new TownCanvasController.CharacterSelectionEnded().EnqueueDispatch();
}
