/*
 * Builds a new colour with another alpha, passed on without clamping.
 */
namespace Quorin;

public static class ColorExtMethod
{
    public static Color OverrideAlpha(this Color color, float alpha) => new(color.r, color.g, color.b, alpha);
}
