using System.Collections;
using Varnok.Common;

namespace Workbench;

/// <summary>The steps in the wardrobe, and what plays can expect of clothes.</summary>
static class WardrobeSteps
{
    /// <summary>"costume f_jacket_04": clicks that costume. "click" can't do so, as all cells have the same name.</summary>
    [PlayStep("costume")]
    static PlayAction Costume(PlayLine line)
    {
        var id = line.Text("the id of a costume");
        return play => Click(play, id, () => EntitySystem.GetSnapshotList<CostumeItemView>()
            .Where(view => view.Receiver != null && view.Item.CostumeId == id).Select(view => view.Tr));
    }

    /// <summary>"dye coral": clicks that hair colour.</summary>
    [PlayStep("dye")]
    static PlayAction Dye(PlayLine line)
    {
        var name = line.Text("the name of a hair colour");
        return play => Click(play, name, () => EntitySystem.GetSnapshotList<CustomizeColorItemView>()
            .Where(view => view.ItemType == CostumeItemType.HairColor && view.PresetItem?.Name == name).Select(view => view.Tr));
    }

    /// <summary>"new-costume-pose": lets the figure on the runway pose as it does after a scene with new clothes.</summary>
    [PlayStep("new-costume-pose")]
    static PlayAction Pose(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() =>
    {
        new WardrobeCanvasController.HideCall { Immediately = true }.Dispatch();
        new RunwayCanvasController.MoveRequest().Request();
        new RunwayCanvasController.ScreenshotModeReqeust { Type = ScreenshotModeType.Cutscene }.Request();
    }));

    /// <summary>
    /// "stand-still": lets the figure on the runway just stand, until something else is asked of it. In many poses it spins, and for a
    /// moment is only a thin line.
    /// </summary>
    [PlayStep("stand-still")]
    static PlayAction Stand(PlayLine line) => line.Bare(_ => PlayRoutine.Once(() =>
        new RunwayCanvasController.PlayAnimationRepeatedlyCall { AnimType = CharacterAnimation.AnimType.Standing }.Dispatch()));

    [PlayValue("costumes")]
    static int Costumes() => WardrobeModule.CollectCostumes.Count;

    [PlayValue("ziriz-wears")]
    static string Ziriz() => InTown("ziriz");

    [PlayValue("vudivu-wears")]
    static string Vudivu() => InTown("vudivu");

    /// <summary>The clothes of the newest mannequin.</summary>
    [PlayValue("mannequin-wears")]
    static string Mannequin() => InTown(CostumeStorage.Mannequins.Keys.Max() ?? "");

    /// <summary>What the figure on the runway wears, and whoever stands beside it in the photo studio.</summary>
    [PlayValue("runway-wears")]
    static string Runway()
    {
        if (GameSystem.FindModule<RunwayCanvasController>() is not { IsVisible: true } runway) return "nobody";
        var company = runway.ExtraRigCharacter is { Info: not null, Tr.Node.ActiveSelf: true } extra ? " and " + Outfit(extra) : "";
        return Outfit(runway.RigCharacter) + company;
    }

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

    static IEnumerator Click(PlayRunner play, string id, Func<IEnumerable<RectTransform>> cells)
    {
        yield return play.Until(() => Find() != null, $"no cell shows {id}");
        var cell = Find()!;
        Canvas.RebuildNow();
        if (cell.GetComponentInParent<ScrollRect>() is { Viewport: { } viewport, Content: { } content })
        {
            var place = RectUtility.BoundsIn((RectTransform)cell.Transform, viewport);
            content.AnchoredPosition += new Vector2(0, Math.Max(viewport.Rect.y - place.Min.Y, 0) - Math.Max(place.Max.Y - viewport.Rect.yMax, 0));
        }
        yield return play.Until(() => PlayTarget.Cover(cell, PlayTarget.Centre(cell)) == null, $"the cell of {id} is covered");
        yield return Hand.Click(PlayTarget.Centre(cell));

        SceneNode? Find() => cells().FirstOrDefault(tr => tr.Node.ActiveInHierarchy)?.Node.FindChild("Collider");
    }
}
