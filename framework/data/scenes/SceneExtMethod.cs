namespace Quorin;

public static class SceneExtMethod
{
    /// <summary>A number that is different for each load, even of the same scene.</summary>
    public static int GetHandle(this Scene scene) => scene.Handle;
}
