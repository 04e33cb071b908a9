namespace Quorin;

/// <summary>Materials by path and by shader, made once and shared.</summary>
public static class MaterialEx
{
    public static void Cleanup() { }
}
