namespace Quorin;

/// <summary>Where <see cref="InputModule"/> learns which keys are held.</summary>
public static class WinInput
{
    public static bool GetKey(KeyCode code) => Input.GetKey(code);
}
