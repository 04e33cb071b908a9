namespace Engine;

/// <summary>A tree of nodes that was loaded together.</summary>
public sealed class Scene
{
    public string Name { get; internal set; } = "";
    public int Handle { get; internal set; }
    public bool IsLoaded { get; internal set; }
    internal List<SceneNode> Roots { get; } = [];

    public void GetRoots(List<SceneNode> found)
    {
        found.Clear();
        found.AddRange(Roots);
    }
}
