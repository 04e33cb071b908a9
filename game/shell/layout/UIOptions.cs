namespace Varnok.Model;

/// <summary>What the developers' menu shows over the game.</summary>
[DevVariableGroup]
public static class UIOptions
{
    [DevVariableBind] public static bool ShowFps;
    [DevVariableBind] public static bool ShowMemory;
}
