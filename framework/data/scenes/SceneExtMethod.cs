namespace Quorin;

public static class SceneExtMethod
{
    /// <summary>Tells apart two loads of the same scene.</summary>
    public static int GetHandle(this Scene scene) => scene.Handle;
}
