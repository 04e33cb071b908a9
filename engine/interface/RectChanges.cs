namespace Engine;

/// <summary>Tells components when the size of their rectangle has changed, stretched ones included. Costs nothing otherwise.</summary>
internal static class RectChanges
{
    /// <summary>How often sizes are reported in a row: listeners may change them again, but must not hold the frame.</summary>
    const int MostRounds = 8;

    static readonly List<UIComponent> switchedOn = [], asked = [];
    static readonly List<SceneNode> changed = [];

    /// <summary>Adds a component that has just been switched on, to get its first report.</summary>
    public static void Add(UIComponent component) => switchedOn.Add(component);

    public static void Clear() => switchedOn.Clear();

    public static void Report()
    {
        for (var round = 0; round < MostRounds && (switchedOn.Count > 0 || SceneNode.ChangedRects.Count > 0); round++)
        {
            changed.AddRange(SceneNode.ChangedRects);
            SceneNode.ForgetChangedRects();
            asked.AddRange(switchedOn);
            switchedOn.Clear();
            foreach (var node in changed)
                if (node.ActiveInHierarchy)
                    Report(node);
            foreach (var component in asked)
                if (component.IsLive)
                    component.ReportRect();
            changed.Clear();
            asked.Clear();
        }
    }

    static void Report(SceneNode node)
    {
        var differs = false;
        for (var i = 0; i < node.Components.Count; i++)
            if (node.Components[i] is UIComponent { IsLive: true } component)
                differs |= component.ReportRect();
        if (differs) LayoutUtility.MarkDirty((RectTransform)node.Transform);
        for (var i = 0; i < node.ChildCount; i++)
            if (node.ChildList[i] is { ActiveSelf: true, RectData: { } held } child && held.AnchorMin != held.AnchorMax)
                Report(child);
    }
}
