/*
 * Loads the root nodes of all templates and scenes in the constructor and keeps each with the path
 * it came from, so that checks can search them by component type through All. The playlist names
 * are gathered with All as well, so they can be read only after the roots are filled.
 */
namespace Workbench;

/// <summary>Reads all templates and scenes, without waking them.</summary>
sealed class AuthoredNodes
{
    const string SCENES = "Scenes/";

    readonly List<(string Resource, SceneNode Root)> roots = [];
    readonly HashSet<string> playlists;

    public AuthoredNodes()
    {
        foreach (var path in Resources.PathsOf(typeof(SceneNode)))
            if (Resources.Load<SceneNode>(path) is { } template)
                roots.Add((path, template));
        foreach (var path in Resources.PathsOf(typeof(Scene)))
            foreach (var root in SceneManager.ReadAsleep(path[SCENES.Length..]) ?? [])
                roots.Add((path, root));
        playlists = [.. All<Playlist>().Select(found => found.Component.Name)];
    }

    public bool HasPlaylist(string name) => playlists.Contains(name);

    /// <summary>Finds all components of a type, also on nodes that are switched off.</summary>
    public IEnumerable<(string Resource, T Component)> All<T>() where T : Component
    {
        // One list serves all roots, so each search must replace its content; otherwise components
        // of earlier roots would come again under a wrong resource.
        var components = new List<T>();
        foreach (var (resource, root) in roots)
        {
            root.GetComponentsInChildren(components, inactiveToo: true);
            foreach (var component in components) yield return (resource, component);
        }
    }
}
