namespace Quorin;

/// <summary>A setting without a range that tells its subscribers when it changes.</summary>
public class OptionVariable<T>(T value = default!) : VariableBase<T>(default!, value, default!)
{
    public override T Clamp(T value) => value;
}

/// <summary>A setting with a range that tells its subscribers when it changes.</summary>
public class OptionRangeVariable<T>(T minValue, T value, T maxValue) : VariableBase<T>(minValue, value, maxValue) where T : IComparable<T>;
