using System.Collections;

namespace Workbench;

/// <summary>The steps in the wardrobe, and what plays can expect of clothes.</summary>
static class WardrobeSteps
{
    /// <summary>"costume f_jacket_04": all cells have the same name, so "click" cannot tell them apart.</summary>
    [PlayStep("costume")]
    static PlayAction Costume(PlayLine line)
    {
        var id = line.Text("the id of a costume");
        return play => Click(play, id);
    }

    [PlayValue("costumes")]
    static int Costumes() => WardrobeModule.CollectCostumes.Count;

    [PlayValue("ziriz-wears")]
    static string Ziriz() => InTown("ziriz");

    [PlayValue("vudivu-wears")]
    static string Vudivu() => InTown("vudivu");

    [PlayValue("mannequin-wears")]
    static string Mannequin() => InTown("mannequin_01");

    [PlayValue("runway-wears")]
    static string Runway() => GameSystem.FindModule<RunwayCanvasController>() is { IsVisible: true } runway ? Outfit(runway.RigCharacter) : "nobody";

    static string InTown(string id) =>
        GameSystem.FindModule<CharacterViewModule>()?.FindCharacter(id)?.GetSceneNode().Transform is { } holder
            ? Outfit(EntitySystem.GetSnapshotList<CompositeRigCharacter>().First(figure => figure.Tr == holder))
            : "nobody";

    static string Outfit(CompositeRigCharacter figure)
    {
        string?[] ids =
        [
            figure.OverrideJacket.GetValidCostumeId() ?? figure.Info!.Jacket,
            figure.OverridePants.GetValidCostumeId() ?? figure.Info!.Pants,
            figure.OverrideCosmetic.GetValidCostumeId() ?? figure.Cosmetic?.Id,
        ];
        var outfit = string.Join(' ', ids.Select(id => string.IsNullOrEmpty(id) ? "-" : id));
        return figure.OverrideHairColor is { } dye ? $"{outfit} {dye.Name}" : outfit;
    }

    static IEnumerator Click(PlayRunner play, string id)
    {
        yield return play.Until(() => Find() != null, $"no cell shows {id}");
        var cell = Find()!;
        if (cell.GetComponentInParent<ScrollRect>() is { Viewport: { } viewport, Content: { } content })
        {
            var place = RectUtility.BoundsIn((RectTransform)cell.Transform, viewport);
            content.AnchoredPosition += new Vector2(0, Math.Max(viewport.Rect.y - place.Min.Y, 0) - Math.Max(place.Max.Y - viewport.Rect.yMax, 0));
        }
        yield return play.Until(() => PlayTarget.Cover(cell, PlayTarget.Centre(cell)) == null, $"the cell of {id} is covered");
        yield return Hand.Click(PlayTarget.Centre(cell));

        SceneNode? Find() => EntitySystem.GetSnapshotList<CostumeItemView>()
            .FirstOrDefault(view => view.Receiver != null && view.Item.CostumeId == id && view.Tr.Node.ActiveInHierarchy)?.Tr.Node.FindChild("Collider");
    }
}
