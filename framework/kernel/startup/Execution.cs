namespace Quorin;

/// <summary>Messages about the whole process: its start, its pauses and its end.</summary>
public static class Execution
{
    /// <summary>Sent when all modules of the start are registered.</summary>
    public class Awaked : MessageBase;

    /// <summary>Sent before the first frame is updated.</summary>
    public class Started : MessageBase;

    public class Paused : MessageBase
    {
        public bool Pause;
    }

    public class Focused : MessageBase
    {
        public bool Focus;
    }

    public class Quitting : MessageBase;

    /// <summary>For an editor that hosts the game; the game itself never sends it.</summary>
    public class EditorQuitting : MessageBase;
}
