namespace Varnok;

/// <summary>Shows the plates of the cells and the rim around them, placed once for each stage; pieces don't change them.</summary>
public class Board : ResettableEntity
{
    readonly List<SceneNode> parts = [];

    [SceneObject("2DRoot/Background")] readonly Transform boardRoot = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly Grid grid = null!;

    protected override bool OnSetup()
    {
        foreach (var part in BoardLayout.Parts(stageData.Size, cell => grid.IsInside(cell) && !stageData.IsBlocked(cell))) Add(part);
        return true;
    }

    protected override void OnCleanup() => TemplatePool.DespawnAll(parts);

    void Add(BoardPart part)
    {
        if (TemplatePool.Spawn("Stage/" + part.Template, boardRoot) is not { } node) return;
        node.SetActive(true);
        Coordinates.SetCellPos(node.Transform, part.Position);
        node.GetComponent<SpriteRenderer>()!.SetSortingOrder(part.Order);
        parts.Add(node);
    }
}
