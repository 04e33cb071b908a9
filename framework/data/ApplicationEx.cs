namespace Quorin;

public static class ApplicationEx
{
    /// <summary>Inside an editor that is not playing.</summary>
    public static bool IsEditingMode => Application.IsEditor && !Application.IsPlaying;
}
