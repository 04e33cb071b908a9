namespace Quorin;

public abstract class VariableBase;

/// <summary>A value within a range that tells its subscribers when it changes. The first value is not checked against the range.</summary>
public class VariableBase<T>(T minValue, T value, T maxValue) : VariableBase
{
    public VariableBase() : this(default!, default!, default!) { }

    /// <summary>Called with the old and the new value, after the new one is stored.</summary>
    public event Action<T, T>? ValueChanged;

    public T MinValue { get; set; } = minValue;
    public T MaxValue { get; set; } = maxValue;
    public T RawValue { get; set; } = value;

    public T Value
    {
        get => RawValue;
        set
        {
            var old = RawValue;
            RawValue = Clamp(value);
            if (!EqualityComparer<T>.Default.Equals(old, RawValue)) InvokeValueChanged(old, RawValue);
        }
    }

    public static implicit operator T(VariableBase<T> variable) => variable.Value;

    public virtual T Clamp(T value) =>
        Comparer<T>.Default.Compare(value, MinValue) <= 0 ? MinValue : Comparer<T>.Default.Compare(value, MaxValue) <= 0 ? value : MaxValue;

    public void InvokeValueChanged(T oldValue, T newValue) => ValueChanged?.Invoke(oldValue, newValue);
}

public class BoolVariable(bool value = false) : VariableBase<bool>(minValue: false, value, maxValue: true)
{
    /// <summary>Changes the value to its opposite, and returns the new one.</summary>
    public bool Toggle() => Value = !Value;
}

public class IntVariable(int minValue, int value, int maxValue) : VariableBase<int>(minValue, value, maxValue)
{
    public IntVariable(int value = 0) : this(int.MinValue, value, int.MaxValue) { }
}

public class FloatVariable(float minValue, float value, float maxValue) : VariableBase<float>(minValue, value, maxValue)
{
    public FloatVariable(float value = 0) : this(float.MinValue, value, float.MaxValue) { }
}

/// <summary>An enum value that tells its subscribers when it changes. It has no range.</summary>
public class EnumVariable<T>(T value = default) : VariableBase<T>(default, value, default) where T : struct, Enum
{
    public Type EnumType() => typeof(T);

    public override T Clamp(T value) => value;
}
