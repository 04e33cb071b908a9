namespace Quorin;

public abstract class VariableBase;

/// <summary>A value within a range that tells its subscribers of every change. The first value is taken as it is.</summary>
public class VariableBase<T>(T minValue, T value, T maxValue) : VariableBase
{
    public VariableBase() : this(default!, default!, default!) { }

    /// <summary>The old value and the new one, which is stored by then.</summary>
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
    /// <summary>Gives the new value.</summary>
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

/// <summary>Takes every member: it has no range.</summary>
public class EnumVariable<T>(T value = default) : VariableBase<T>(default, value, default) where T : struct, Enum
{
    public Type EnumType() => typeof(T);

    public override T Clamp(T value) => value;
}
