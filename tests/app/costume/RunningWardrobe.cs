/*
 * Offers short ways to enter the wardrobe, choose costumes and read the result. Open comes before
 * Cell, Tap and SelectedCells, because the cells exist only while the screen is open, and
 * UntilClosed follows whatever closes it. Modules are looked up on each use, so no state is kept
 * here between calls.
 */
using Varnok.Common;

namespace Tessaly.Tests;

/// <summary>Base class of tests of the wardrobe, in the town of the fourth episode.</summary>
public abstract class RunningWardrobe : RunningTown
{
    protected static RunwayCanvasController Runway => GameSystem.FindModule<RunwayCanvasController>()!;
    protected static WardrobeModule Wardrobe => GameSystem.FindModule<WardrobeModule>()!;
    protected static CompositeRigCharacter Figure => Runway.RigCharacter;

    protected static CostumeItem Item(string uniqueKey) => CostumeItem.FromUniqueKey(uniqueKey);

    /// <summary>
    /// Single throws if no cell or more than one matches. Cells without a receiver are left out,
    /// since Tap could not send them a message.
    /// </summary>
    protected static CostumeItemView Cell(string uniqueKey) =>
        EntitySystem.GetSnapshotList<CostumeItemView>().Single(view => view.Receiver != null && view.Item == Item(uniqueKey));

    /// <summary>
    /// Sorted by id, so a comparison does not depend on the order of the entities.
    /// </summary>
    protected static string[] SelectedCells() =>
        [.. EntitySystem.GetSnapshotList<CostumeItemView>().Where(view => view.IsSelected).Select(view => view.Item.CostumeId!).Order()];

    /// <summary>Selects a costume in the list, even if it is scrolled out of sight.</summary>
    protected static void Tap(string uniqueKey)
    {
        var cell = Cell(uniqueKey);
        new CostumeItemView.Selected { View = cell }.DispatchTo(cell.Receiver!);
    }

    /// <summary>
    /// Reads what is stored for the character, while Figure shows what is being tried on.
    /// </summary>
    protected static string? Worn(CostumeItemType slot, string characterId) => Wardrobe.GetOrDefault(slot, characterId).CostumeId;

    protected void Open(Character character)
    {
        var request = new WardrobeCanvasController.EnterRequest { TargetCharacter = character };
        request.Request();
        // Success alone is not enough: the app must also be back in the state Town before a test
        // goes on.
        Game.Until(() => request.Success && RunningGame.IsAt(AppStateModule.State.Town), "entering the wardrobe");
    }

    protected void UntilClosed() => Game.Until(() => !Runway.IsVisible && RunningGame.IsAt(AppStateModule.State.Town), "leaving the wardrobe");
}
