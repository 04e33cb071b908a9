namespace Quorin;

/// <summary>Tells <see cref="InputModule"/> which keys are held down.</summary>
public static class WinInput
{
    public static bool GetKey(KeyCode code) => Input.GetKey(code);
}
