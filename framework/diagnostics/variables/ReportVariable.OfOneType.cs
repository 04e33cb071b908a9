namespace Quorin;

/// <summary>A value that the game sets and developers watch: a public static field of a group class, of a bool, an int, a float or a text.</summary>
public class ReportVariable<T>(T value)
{
    public ReportVariable() : this(default!) { }

    public T RawValue { get; private set; } = value;

    /// <summary>Changed since it was last reported.</summary>
    public bool Dirty { get; set; } = true;

    public T Value
    {
        get => RawValue;
        set
        {
            if (!EqualityComparer<T>.Default.Equals(RawValue, value)) Set(value);
        }
    }

    /// <summary>Reports the value even when it is the same.</summary>
    public void Set(T value)
    {
        RawValue = value;
        Dirty = true;
    }

    public static implicit operator T(ReportVariable<T> variable) => variable.RawValue;
}
