namespace Quorin;

/// <summary>Gives a developer variable a slider.</summary>
[AttributeUsage(AttributeTargets.Field)]
public class DevVariableRangeAttribute : Attribute
{
    public DevVariableRangeAttribute(int min, int max, int step = 1) => Desc = new() { IntMin = min, IntMax = max, IntStep = step };

    public DevVariableRangeAttribute(float min, float max, float step = 0, string formatString = "F") =>
        Desc = new() { FloatMin = min, FloatMax = max, FloatStep = step, FormatString = formatString };

    public DevVariable.SliderDesc Desc { get; }
}
