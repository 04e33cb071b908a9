namespace Engine;

/// <summary>A fast random generator that gives the same numbers for a seed on every machine.</summary>
public sealed class RandomSource(uint seed)
{
    const ulong Step = 0x9E3779B97F4A7C15;

    // The seed is mixed, since each draw moves the state by one step: neighbouring seeds would give the same numbers, shifted by one.
    ulong state = Mix(seed + Step);

    public float Value => (Next() >> 8) / 16777215f;

    public Vector3 InsideUnitSphere
    {
        get
        {
            while (true)
            {
                var point = new Vector3(Range(-1f, 1f), Range(-1f, 1f), Range(-1f, 1f));
                if (point.LengthSquared() <= 1) return point;
            }
        }
    }

    public int Range(int min, int max) => max <= min ? min : min + (int)((ulong)Next() * (ulong)((long)max - min) >> 32);
    public float Range(float min, float max) => min + (max - min) * Value;

    uint Next()
    {
        state += Step;
        return (uint)(Mix(state) >> 32);
    }

    static ulong Mix(ulong value)
    {
        value = (value ^ value >> 30) * 0xBF58476D1CE4E5B9;
        value = (value ^ value >> 27) * 0x94D049BB133111EB;
        return value ^ value >> 31;
    }
}
