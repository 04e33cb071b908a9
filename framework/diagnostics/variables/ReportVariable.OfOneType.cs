namespace Quorin;

/// <summary>
/// A value that the game sets and developers can watch. It must be a public static field of a group class, and hold a bool, int, float or
/// text.
/// </summary>
public class ReportVariable<T>(T value)
{
    public ReportVariable() : this(default!) { }

    public T RawValue { get; private set; } = value;

    /// <summary>True when the value has changed since it was last reported.</summary>
    public bool Dirty { get; set; } = true;

    public T Value
    {
        get => RawValue;
        set
        {
            if (!EqualityComparer<T>.Default.Equals(RawValue, value)) Set(value);
        }
    }

    /// <summary>Sets the value and reports it, even if it is the same as before.</summary>
    public void Set(T value)
    {
        RawValue = value;
        Dirty = true;
    }

    public static implicit operator T(ReportVariable<T> variable) => variable.RawValue;
}
