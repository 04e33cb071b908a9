namespace Quorin;

/// <summary>What happens to the process as a whole.</summary>
public static class Execution
{
    /// <summary>Every module of the start is registered.</summary>
    public class Awaked : MessageBase;

    /// <summary>Before the first frame update.</summary>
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
