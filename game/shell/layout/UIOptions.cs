namespace Varnok.Model;

/// <summary>Values that the developers' menu can show over the game.</summary>
[DevVariableGroup]
public static class UIOptions
{
    [DevVariableBind] public static bool ShowFps;
    [DevVariableBind] public static bool ShowMemory;
}
