namespace Varnok.Model;

/// <summary>What the developers' menu shows over the game.</summary>
[DevVariableGroup]
public static class UIOptions
{
    public static bool ShowFps;
    public static bool ShowMemory;
}
