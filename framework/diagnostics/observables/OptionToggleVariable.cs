namespace Quorin;

/// <summary>A switch between two values that tells its subscribers when it changes.</summary>
public class OptionToggleVariable<T>(bool toggleValue, T trueValue, T falseValue)
{
    public OptionToggleVariable(T value, T trueValue, T falseValue) : this(EqualityComparer<T>.Default.Equals(value, trueValue), trueValue, falseValue) { }

    /// <summary>Called with the old and the new value.</summary>
    public event Action<T, T>? ValueChanged;

    public T TrueValue { get; set; } = trueValue;
    public T FalseValue { get; set; } = falseValue;

    public bool ToggleValue
    {
        get;
        set
        {
            if (field == value) return;
            var old = Value;
            field = value;
            ValueChanged?.Invoke(old, Value);
        }
    } = toggleValue;

    /// <summary>The present value. Setting anything else than <see cref="TrueValue"/> switches off.</summary>
    public T Value
    {
        get => ToggleValue ? TrueValue : FalseValue;
        set => ToggleValue = EqualityComparer<T>.Default.Equals(value, TrueValue);
    }

    public static implicit operator T(OptionToggleVariable<T> variable) => variable.Value;
    public static implicit operator bool(OptionToggleVariable<T> variable) => variable.ToggleValue;

    /// <summary>Switches to the other value, and returns the new state.</summary>
    public bool Toggle() => ToggleValue = !ToggleValue;
}
