namespace Engine;

/// <summary>Loads scenes and keeps those that are loaded. New nodes go to the active one.</summary>
public static class SceneManager
{
    public static Scene Active { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public static int Count => throw new NotImplementedException();

    public static Scene At(int index) => throw new NotImplementedException();

    /// <summary>Null for an unknown scene.</summary>
    public static AsyncOperation? LoadAsync(string name, bool additive) => throw new NotImplementedException();

    /// <summary>Moves all nodes over and removes the emptied scene.</summary>
    public static void Merge(Scene from, Scene into) => throw new NotImplementedException();
}
