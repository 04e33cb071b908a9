namespace Quorin;

public static class SceneManagerEx
{
    static readonly List<SceneNode> roots = [];

    /// <summary>Closes scenes that have become empty because their nodes were moved to others.</summary>
    public static void RemoveEmptyScenes()
    {
        for (var i = SceneManager.Count - 1; i >= 0; i--)
        {
            var scene = SceneManager.At(i);
            scene.GetRoots(roots);
            if (roots.Count == 0 && scene != SceneManager.Active) SceneManager.Merge(scene, SceneManager.Active);
        }
    }
}
