namespace Engine;

/// <summary>Keys, fingers and joysticks as they stand in this frame.</summary>
public static class Input
{
    public static string TypedText => throw new NotImplementedException();
    public static IReadOnlyList<string> JoystickNames => throw new NotImplementedException();
    public static IReadOnlyList<Touch> Touches => throw new NotImplementedException();
    public static Vector2 MousePosition => throw new NotImplementedException();
    public static float Wheel => throw new NotImplementedException();

    /// <summary>True in every frame in which the key was down at any moment.</summary>
    public static bool GetKey(KeyCode key) => throw new NotImplementedException();
    public static bool GetKeyDown(KeyCode key) => throw new NotImplementedException();
    public static bool GetKeyUp(KeyCode key) => throw new NotImplementedException();
    public static float GetAxis(string name) => throw new NotImplementedException();

    /// <summary>For play scripts and tests: goes the way of a real event.</summary>
    public static void Inject(InputEvent e) => throw new NotImplementedException();
}
