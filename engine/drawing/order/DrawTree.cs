namespace Engine;

/// <summary>
/// Keeps all enabled things that can be drawn, and sorts them for each camera. The order follows from sorting layer, order
/// and place in the tree; groups and canvases are sorted inside by the same rule.
/// </summary>
internal static class DrawTree
{
    struct Item
    {
        public IDrawn Drawn;

        /// <summary>The thing, if it is a graphic. Most are, and they have no order of their own to ask for.</summary>
        public Graphic? Graphic;
        public int Group, Filter, Place;
    }

    struct Group
    {
        public IDrawGroup Source;
        public int Parent, Canvas, Place;

        /// <summary>The scope for things that stand beside a canvas: the nearest sorting group around it, or -1 for the top.</summary>
        public int Outside;
        public bool IsCanvas;

        /// <summary>Whether the camera that is being sorted for sees the canvas.</summary>
        public bool IsSeen;
    }

    struct Filter
    {
        public IDrawFilter Source;
        public int Parent;
        public DrawLook Look;
    }

    // The kinds of things on one node, in the order in which they count.
    const int OwnFilter = 0, GroupKind = 1, DrawnKind = 2, InnerFilter = 3;

    /// <summary>
    /// Where the parts of a key in drawing order begin: 13 bits for the scope, 3 for the layer, 28 for the order, and the lowest 20 for
    /// the place in the tree. A scope is the top level or one group, whose content is sorted by itself.
    /// </summary>
    const int ScopeBit = 51, LayerBit = 48, OrderBit = 20;

    const int HighestOrder = (1 << 27) - 1;

    /// <summary>Where the parts of a key in tree order begin: the node's place, the kind, and the place in the list of its kind.</summary>
    const int NodeBit = 32, KindBit = 30;

    static readonly List<IDrawn> drawn = [];
    static readonly List<IDrawGroup> groups = [];
    static readonly List<IDrawFilter> filters = [];

    static Item[] items = new Item[64];
    static Group[] groupTable = new Group[16];
    static Filter[] filterTable = new Filter[16];
    static int itemCount, groupCount, filterCount;
    static int builtAt = -1;
    static bool isChanged = true;

    static ulong[] keys = new ulong[64];
    static int[] entries = new int[64];
    static int entryCount;

    public static void Add(ScriptComponent component)
    {
        if (component is IDrawn thing) drawn.Add(thing);
        if (component is IDrawGroup group) groups.Add(group);
        if (component is IDrawFilter filter) filters.Add(filter);
        isChanged = true;
    }

    public static void Remove(ScriptComponent component)
    {
        if (component is IDrawn thing) RemoveFrom(drawn, thing);
        if (component is IDrawGroup group) RemoveFrom(groups, group);
        if (component is IDrawFilter filter) RemoveFrom(filters, filter);
        isChanged = true;
    }

    /// <summary>Has the order built again, when a canvas gets or loses a place of its own. Changes of the tree are noticed.</summary>
    public static void MarkChanged() => isChanged = true;

    /// <summary>Lists what a camera draws, the lowest first, for hit tests from the front; without a camera, all there is.</summary>
    /// <param name="isWanted">Takes only the graphics for which this is true, and nothing else.</param>
    public static void InDrawOrder(Camera? camera, List<IDrawn> found, Func<Graphic, bool>? isWanted = null)
    {
        found.Clear();
        Sort(camera, isWanted);
        AddRange(0, found);

        static void AddRange(int scope, List<IDrawn> found)
        {
            for (var i = FirstOf(scope); i < entryCount && ScopeOf(keys[i]) == scope; i++)
                if (entries[i] >= 0) found.Add(items[entries[i]].Drawn);
                else AddRange(~entries[i] + 1, found);
        }
    }

    /// <summary>How the filters above a thing clip and fade it, as of the last time that an order was asked for.</summary>
    public static DrawLook LookOf(IDrawn thing)
    {
        for (var i = 0; i < itemCount; i++)
            if (ReferenceEquals(items[i].Drawn, thing))
                return LookAt(items[i].Filter);
        return DrawLook.Plain;
    }

    /// <summary>Lets everything that the camera sees add itself to the list, in drawing order.</summary>
    public static void Draw(Camera camera, DrawList list)
    {
        Sort(camera);
        DrawScope(0, list);
        list.EndRun();
    }

    /// <summary>Tells renderers that came into view or left it; called once a frame.</summary>
    public static void ReportSeen()
    {
        for (var i = 0; i < itemCount; i++)
            if (items[i].Drawn is Renderer renderer && renderer)
                renderer.ReportSeen();
    }

    static void DrawScope(int scope, DrawList list)
    {
        for (var i = FirstOf(scope); i < entryCount && ScopeOf(keys[i]) == scope; i++)
        {
            if (entries[i] < 0)
            {
                DrawScope(~entries[i] + 1, list);
                continue;
            }
            ref var item = ref items[entries[i]];
            list.SetLook(LookAt(item.Filter));
            try
            {
                if (item.Graphic is { } graphic) graphic.Draw(list);
                else item.Drawn.Draw(list);
            }
            catch (Exception e)
            {
                EngineConsole.Exception(e);
            }
        }
    }

    /// <summary>Sorts everything by scope, layer, order and place, so that each scope is a range of its own; 0 is the top.</summary>
    static void Sort(Camera? camera, Func<Graphic, bool>? isWanted = null)
    {
        Build();
        for (var i = 0; i < filterCount; i++)
        {
            ref var filter = ref filterTable[i];
            filter.Look = LookAt(filter.Parent);
            filter.Source.Apply(ref filter.Look);
        }

        entryCount = 0;
        for (var i = 0; i < groupCount; i++)
        {
            ref var group = ref groupTable[i];
            group.IsSeen = group.IsCanvas && (camera is null || Sees(camera, group.Source));
            AddEntry(ScopeIn(group.Parent, standsOut: true), group.Source.SortingLayerName, group.Source.SortingOrder, group.Place, ~i);
        }
        for (var i = 0; i < itemCount; i++)
        {
            ref var item = ref items[i];
            var canvas = item.Group < 0 ? -1 : groupTable[item.Group].Canvas;
            if (canvas >= 0 ? !groupTable[canvas].IsSeen : camera is not null && (camera.CullingMask >> item.Drawn.Node.Layer & 1) == 0) continue;
            if (isWanted != null && (item.Graphic is null || !isWanted(item.Graphic))) continue;
            var (layer, order) = item.Graphic is null ? (item.Drawn.SortingLayerName, item.Drawn.SortingOrder) : (SortingLayers.Default, 0);
            AddEntry(ScopeIn(item.Group, order != 0), layer, order, item.Place, i);
        }
        Array.Sort(keys, entries, 0, entryCount);
    }

    static bool Sees(Camera camera, IDrawGroup canvas) =>
        canvas.OnlyCamera is { } only ? ReferenceEquals(only, camera) : (camera.CullingMask >> canvas.Node.Layer & 1) != 0;

    /// <summary>The scope of something in a group. Things with an order of their own stand beside their canvas, not inside.</summary>
    static int ScopeIn(int group, bool standsOut) => standsOut && group >= 0 && groupTable[group].IsCanvas ? groupTable[group].Outside : group;

    static void AddEntry(int scope, string layer, int order, int place, int entry)
    {
        var positive = (ulong)(Math.Clamp(order, -HighestOrder, HighestOrder) + HighestOrder);
        AddKey((ulong)(scope + 1) << ScopeBit | (ulong)SortingLayers.Number(layer) << LayerBit | positive << OrderBit | (uint)place, entry);
    }

    static void AddKey(ulong key, int entry)
    {
        if (entryCount == keys.Length)
        {
            Array.Resize(ref keys, entryCount * 2);
            Array.Resize(ref entries, entryCount * 2);
        }
        keys[entryCount] = key;
        entries[entryCount++] = entry;
    }

    static int ScopeOf(ulong key) => (int)(key >> ScopeBit);

    static int FirstOf(int scope)
    {
        var found = keys.AsSpan(0, entryCount).BinarySearch((ulong)scope << ScopeBit);
        return found < 0 ? ~found : found;
    }

    static ref readonly DrawLook LookAt(int filter)
    {
        if (filter >= 0) return ref filterTable[filter].Look;
        return ref DrawLook.Plain;
    }

    /// <summary>Puts everything into tree order, and finds the nearest group and filter above each thing.</summary>
    static void Build()
    {
        SceneNode.NumberTree();
        if (!isChanged && builtAt == SceneNode.TreeChanges) return;
        (isChanged, builtAt) = (false, SceneNode.TreeChanges);
        SortByTree();

        (itemCount, groupCount, filterCount) = (0, 0, 0);
        var (group, filter) = (-1, -1);
        for (var i = 0; i < entryCount; i++)
        {
            var (place, index) = ((int)(keys[i] >> NodeBit), entries[i]);
            while (group >= 0 && place > groupTable[group].Source.Node.TreeEnd) group = groupTable[group].Parent;
            while (filter >= 0 && place > filterTable[filter].Source.Node.TreeEnd) filter = filterTable[filter].Parent;
            switch ((int)(keys[i] >> KindBit) & 3)
            {
                case GroupKind:
                    var source = groups[index];
                    var canvas = source.IsCanvas ? groupCount : group < 0 ? -1 : groupTable[group].Canvas;
                    Put(ref groupTable, groupCount, new()
                    {
                        Source = source, Parent = group, Canvas = canvas, Place = i, Outside = ScopeIn(group, standsOut: true), IsCanvas = source.IsCanvas,
                    });
                    group = groupCount++;
                    break;
                case DrawnKind:
                    Put(ref items, itemCount++, new() { Drawn = drawn[index], Graphic = drawn[index] as Graphic, Group = group, Filter = filter, Place = i });
                    break;
                default:
                    Put(ref filterTable, filterCount, new() { Source = filters[index], Parent = filter });
                    filter = filterCount++;
                    break;
            }
        }
        items.AsSpan(itemCount).Clear();
    }

    static void SortByTree()
    {
        entryCount = 0;
        for (var i = 0; i < filters.Count; i++) AddThing(filters[i].Node, filters[i].IncludesOwnNode ? OwnFilter : InnerFilter, i);
        for (var i = 0; i < groups.Count; i++)
            if (groups[i].IsEntry)
                AddThing(groups[i].Node, GroupKind, i);
        for (var i = 0; i < drawn.Count; i++) AddThing(drawn[i].Node, DrawnKind, i);
        Array.Sort(keys, entries, 0, entryCount);
    }

    static void AddThing(SceneNode node, int kind, int index) =>
        AddKey((ulong)node.TreeOrder << NodeBit | (ulong)kind << KindBit | (uint)index, index);

    static void Put<T>(ref T[] table, int index, T value)
    {
        if (index == table.Length) Array.Resize(ref table, index * 2);
        table[index] = value;
    }

    static void RemoveFrom<T>(List<T> list, T thing) where T : class
    {
        // Searches from the end, since things that are switched off together were mostly switched on together, late.
        var index = list.Count - 1;
        while (index >= 0 && !ReferenceEquals(list[index], thing)) index--;
        if (index >= 0) list.RemoveAt(index);
    }
}
