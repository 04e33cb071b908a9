using Varnok.Common;

namespace Tessaly.Tests;

/// <summary>The town of the fourth episode, with what tests of the wardrobe ask again and again.</summary>
public abstract class RunningWardrobe : RunningTown
{
    protected static RunwayCanvasController Runway => GameSystem.FindModule<RunwayCanvasController>()!;
    protected static WardrobeModule Wardrobe => GameSystem.FindModule<WardrobeModule>()!;
    protected static CompositeRigCharacter Figure => Runway.RigCharacter;

    protected static CostumeItem Item(string uniqueKey) => CostumeItem.FromUniqueKey(uniqueKey);

    protected static CostumeItemView Cell(string uniqueKey) =>
        EntitySystem.GetSnapshotList<CostumeItemView>().Single(view => view.Receiver != null && view.Item == Item(uniqueKey));

    protected static string[] SelectedCells() =>
        [.. EntitySystem.GetSnapshotList<CostumeItemView>().Where(view => view.IsSelected).Select(view => view.Item.CostumeId!).Order()];

    /// <summary>Wherever it has scrolled to.</summary>
    protected static void Tap(string uniqueKey)
    {
        var cell = Cell(uniqueKey);
        new CostumeItemView.Selected { View = cell }.DispatchTo(cell.Receiver!);
    }

    protected static string? Worn(CostumeItemType slot, string characterId) => Wardrobe.GetOrDefault(slot, characterId).CostumeId;

    protected void Open(Character character)
    {
        var request = new WardrobeCanvasController.EnterRequest { TargetCharacter = character };
        request.Request();
        Game.Until(() => request.Success && RunningGame.IsAt(AppStateModule.State.Town), "entering the wardrobe");
    }

    protected void UntilClosed() => Game.Until(() => !Runway.IsVisible && RunningGame.IsAt(AppStateModule.State.Town), "leaving the wardrobe");
}
