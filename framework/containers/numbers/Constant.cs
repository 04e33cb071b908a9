/*
 * Holds shared constants: powers of 1024 and square roots of 2 and 3.
 */
namespace Quorin;

public static class Constant
{
    public const int KILO = 1024;
    public const int MEGA = KILO * KILO;
    public const float ROOT_2 = 1.4142135f;
    public const float ROOT_3 = 1.7320508f;
}
