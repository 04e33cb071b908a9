namespace Quorin;

/// <summary>What an editor would know. The program runs outside of one.</summary>
public static class EditorOnlyVariables
{
    public static DateTime PlaymodeStartedTime => DateTime.MinValue;
}
