namespace Quorin;

/// <summary>The state of an editor; outside of one the game always plays.</summary>
public static class EditorApplicationAccess
{
    public static bool IsPlaying => true;
    public static bool IsEditing => false;

    public static void Pause() { }
}
