namespace Varnok;

// This part decides what is drawn in front: floors lie lowest, then what lies under props, then props and characters, sorted by their
// cells.
public partial class GridMap
{
    /// <summary>The characters' order among objects on one cell. It is high, so that they stand in front of props.</summary>
    public const int CHARACTER_DEFAULT_ANCILLARY_ORDER = 10000;

    const int UNRESOLVED = -1;

    readonly List<TownObjectInfo> floorDrawOrder = [], underPropDrawOrder = [], propDrawOrder = [];

    public enum TownObjectType { Sprite, Character }

    /// <summary>A picture or a character as the draw order sees it.</summary>
    public class TownObjectInfo
    {
        public TownObjectType Type;
        public string Name = "";
        public SceneNode SceneNode = null!;
        public PointI MinCell, MaxCell;
        public int AncillaryOrder;

        /// <summary>The objects that must be drawn before this one.</summary>
        public readonly List<TownObjectInfo> Behinds = [];

        /// <summary>One more than the greatest depth of those behind it; -1 if it can't be found, as for objects in a ring.</summary>
        public int Depth = UNRESOLVED;
    }

    /// <summary>Finds the node of a layer, such as "FloorView".</summary>
    public static Transform? FindView(Transform root, TownViewType viewType) => root.FindChildByExactPath(viewType + "View");

    public static void SetSortingOrder(SceneNode node, int order) => node.GetComponent<SortingGroup>()!.SortingOrder = order;

    /// <summary>Returns 1 when b is behind a, -1 when a is behind b, and 0 when neither covers the other.</summary>
    public static int CompareDrawOrder(TownObjectInfo a, TownObjectInfo b)
    {
        if (a.MinCell == b.MinCell) return a.AncillaryOrder.CompareTo(b.AncillaryOrder);
        return IsInFront(a, b) ? 1 : IsInFront(b, a) ? -1 : 0;

        static bool IsInFront(TownObjectInfo near, TownObjectInfo far) =>
            near.MinCell.x < far.MinCell.x && near.MinCell.y <= far.MaxCell.y || near.MinCell.y < far.MinCell.y && near.MinCell.x <= far.MaxCell.x;
    }

    /// <summary>Sorts objects from back to front. Runs whenever a character steps onto another cell, so it allocates nothing.</summary>
    public static void SortDrawOrder(List<TownObjectInfo> list)
    {
        FindBehinds(list);
        for (var pass = 0; pass < list.Count; pass++)
            if (ResolveDepths(list))
                break;
        for (var i = 1; i < list.Count; i++)
            for (var j = i; j > 0 && list[j].Depth < list[j - 1].Depth; j--)
                (list[j], list[j - 1]) = (list[j - 1], list[j]);
    }

    /// <summary>Adds a visible prop to the draw order, unless it is there already. A portal gets its arrow a moment later.</summary>
    public void AddSpriteGridInfo(TownViewType viewType, Prop prop)
    {
        var list = DrawOrderOf(viewType);
        if (list.Exists(info => info.SceneNode == prop.Node)) return;
        list.Add(InfoOf(prop));
        if (!prop.IsPortal) return;
        new TownPortalModule.AddPortalCall { Data = new(prop.Node, prop.ConnectedMap!, prop.IndicatorType) }.DelayedDispatch(TownModule.MESSAGE_DELAY);
    }

    public void RemoveSpriteGridInfo(TownViewType viewType, Prop prop)
    {
        DrawOrderOf(viewType).RemoveAll(info => info.SceneNode == prop.Node);
        if (prop.IsPortal) new TownPortalModule.RemovePortalCall { SceneNode = prop.Node }.Dispatch();
    }

    /// <summary>Finds a visible prop by its name, first in the upper layers.</summary>
    public TownObjectInfo? FindSpriteGridInfo(string propName) =>
        propDrawOrder.Concat(underPropDrawOrder).Concat(floorDrawOrder).FirstOrDefault(info => info.Name == propName);

    public void AddOrChangeCharacterGridInfo(TownObjectInfo info)
    {
        var index = IndexOfCharacter(info.Name);
        if (index < 0) propDrawOrder.Add(info);
        else propDrawOrder[index] = info;
    }

    public void RemoveCharacterGridInfo(string name)
    {
        if (IndexOfCharacter(name) is >= 0 and var index) propDrawOrder.RemoveAt(index);
    }

    /// <summary>Sorts everything visible from back to front, and numbers it.</summary>
    public void UpdateSortingOrder(bool propAndCharacterOnly)
    {
        if (!propAndCharacterOnly)
        {
            ApplyDrawOrder(floorDrawOrder, firstOrder: 0);
            ApplyDrawOrder(underPropDrawOrder, floorDrawOrder.Count);
        }
        ApplyDrawOrder(propDrawOrder, floorDrawOrder.Count + underPropDrawOrder.Count);
    }

    /// <summary>Takes over all props below the root as they are now, including hidden ones.</summary>
    public void ExtractGridInfoForEditor(Transform root)
    {
        foreach (var layer in TownWorld.SPRITE_LAYERS)
        {
            if (FindView(root, layer) is not { } view) continue;
            DrawOrderOf(layer).Clear();
            DrawOrderOf(layer).AddRange(Prop.AllIn(view).Select(InfoOf));
        }
    }

    static TownObjectInfo InfoOf(Prop prop) => new()
    {
        Name = prop.Name,
        SceneNode = prop.Node,
        MinCell = prop.Bottom,
        MaxCell = prop.Bottom + new PointI(Math.Max(prop.Size.x - 1, 0), Math.Max(prop.Size.y - 1, 0)),
        AncillaryOrder = prop.AncillaryOrder,
    };

    static void FindBehinds(List<TownObjectInfo> list)
    {
        foreach (var info in list)
        {
            info.Behinds.Clear();
            info.Behinds.EnsureCapacity(list.Count);
            info.Depth = UNRESOLVED;
        }
        for (var i = 0; i < list.Count; i++)
            for (var j = i + 1; j < list.Count; j++)
            {
                var order = CompareDrawOrder(list[i], list[j]);
                if (order < 0) list[j].Behinds.Add(list[i]);
                else if (order > 0) list[i].Behinds.Add(list[j]);
            }
    }

    /// <summary>Finds the depth of every object for which that is possible by now. Returns true when none is left.</summary>
    static bool ResolveDepths(List<TownObjectInfo> list)
    {
        var isComplete = true;
        foreach (var info in list)
        {
            if (info.Depth == UNRESOLVED) info.Depth = DepthOf(info);
            isComplete &= info.Depth != UNRESOLVED;
        }
        return isComplete;
    }

    static int DepthOf(TownObjectInfo info)
    {
        var deepest = 0;
        foreach (var behind in info.Behinds)
        {
            if (behind.Depth == UNRESOLVED) return UNRESOLVED;
            deepest = Math.Max(deepest, behind.Depth);
        }
        return deepest + 1;
    }

    static void ApplyDrawOrder(List<TownObjectInfo> list, int firstOrder)
    {
        SortDrawOrder(list);
        for (var i = 0; i < list.Count; i++)
            if (list[i].Type == TownObjectType.Sprite) SetSortingOrder(list[i].SceneNode, firstOrder + i);
            else GameSystem.FindModule<CharacterViewModule>()?.FindCharacter(list[i].Name)?.SetSortingOrder(firstOrder + i);
    }

    List<TownObjectInfo> DrawOrderOf(TownViewType viewType) => viewType.Select(floorDrawOrder, underPropDrawOrder, propDrawOrder);

    int IndexOfCharacter(string name)
    {
        for (var i = 0; i < propDrawOrder.Count; i++)
            if (propDrawOrder[i].Type == TownObjectType.Character && propDrawOrder[i].Name == name)
                return i;
        return -1;
    }
}
