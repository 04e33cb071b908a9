namespace Quorin;

/// <summary>A switch that stands for one of two values, and tells its subscribers of every change.</summary>
public class OptionToggleVariable<T>(bool toggleValue, T trueValue, T falseValue)
{
    public OptionToggleVariable(T value, T trueValue, T falseValue) : this(EqualityComparer<T>.Default.Equals(value, trueValue), trueValue, falseValue) { }

    /// <summary>The old value and the new one.</summary>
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

    /// <summary>Anything but <see cref="TrueValue"/> switches it off.</summary>
    public T Value
    {
        get => ToggleValue ? TrueValue : FalseValue;
        set => ToggleValue = EqualityComparer<T>.Default.Equals(value, TrueValue);
    }

    public static implicit operator T(OptionToggleVariable<T> variable) => variable.Value;
    public static implicit operator bool(OptionToggleVariable<T> variable) => variable.ToggleValue;

    /// <summary>Gives the new state.</summary>
    public bool Toggle() => ToggleValue = !ToggleValue;
}
