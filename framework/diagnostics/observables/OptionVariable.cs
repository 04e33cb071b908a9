namespace Quorin;

/// <summary>A setting of any value that tells its subscribers of every change.</summary>
public class OptionVariable<T>(T value = default!) : VariableBase<T>(default!, value, default!)
{
    public override T Clamp(T value) => value;
}

/// <summary>A setting that stays within a range.</summary>
public class OptionRangeVariable<T>(T minValue, T value, T maxValue) : VariableBase<T>(minValue, value, maxValue) where T : IComparable<T>;
