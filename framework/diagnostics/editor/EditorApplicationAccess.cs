namespace Quorin;

/// <summary>The state of an editor. The program runs without one, so the game is always playing.</summary>
public static class EditorApplicationAccess
{
    public static bool IsPlaying => true;
    public static bool IsEditing => false;

    public static void Pause() { }
}
