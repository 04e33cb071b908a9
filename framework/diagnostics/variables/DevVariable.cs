using System.Reflection;

namespace Quorin;

/// <summary>A field that developers can change while the game is running.</summary>
public partial class DevVariable
{
    /// <summary>Separates the parts in a line of <see cref="Serialize"/>.</summary>
    public const char SEPARATOR = '|';

    /// <param name="target">The object that has the field; null for a static field.</param>
    /// <param name="name">The variable's name; null means the field's name.</param>
    public DevVariable(object? target, FieldInfo fieldInfo, string groupName, string? name = null)
    {
        Name = name.IsNullOrEmpty() ? fieldInfo.Name : name;
        FullName = $"{groupName}.{Name}";
        Reference = new(target, fieldInfo);
        ShouldScreenBinded = fieldInfo.IsDefined(typeof(DevVariableBindAttribute));
        IsSeparatorRequired = fieldInfo.IsDefined(typeof(DevVariableSeparatorAttribute));
        SliderInfo = fieldInfo.GetCustomAttribute<DevVariableRangeAttribute>()?.Desc ?? new();
        ParseSliderInfo(SliderInfo);
    }

    public string Name { get; }

    /// <summary>The name with its group, such as "UIOptions.ShowFps".</summary>
    public string FullName { get; }
    public VariableReferencer Reference { get; }
    public SliderDesc SliderInfo { get; }

    /// <summary>Whether the debug menu shows the variable. It also shows all that have a range.</summary>
    public bool ShouldScreenBinded { get; }
    public bool IsSeparatorRequired { get; }

    /// <summary>True when the variable was changed, but viewers have not been told yet.</summary>
    public bool Dirty { get; set; }

    /// <summary>Describes the variable for viewers in one line: name, type, value, both ranges and whether there is a separator.</summary>
    public string Serialize() => string.Join(SEPARATOR,
        FullName, Reference.IsEnum ? Reference.Type.FullName : Reference.Type.Name, Reference.StringValue,
        SliderInfo.IntMin, SliderInfo.IntMax, SliderInfo.IntStep,
        VariableReferencer.ToText(SliderInfo.FloatMin), VariableReferencer.ToText(SliderInfo.FloatMax), VariableReferencer.ToText(SliderInfo.FloatStep),
        IsSeparatorRequired);

    /// <summary>Converts the range to the type of the field, if it was given for the other type of number.</summary>
    void ParseSliderInfo(SliderDesc range)
    {
        if (Reference.IsFloat && range.IsIntRanged)
        {
            range.FloatMin = range.IntMin;
            range.FloatMax = range.IntMax;
            range.FloatStep = range.IntStep;
            range.IntMin = range.IntMax = 0;
        }
        else if (Reference.IsInt && range.IsFloatRanged)
        {
            EngineConsole.Info($"DevVariable.ParseSliderInfo(): {FullName} is int type but ranged by float");
            range.IntMin = (int)range.FloatMin;
            range.IntMax = (int)range.FloatMax;
            range.IntStep = (int)range.FloatStep;
            range.FloatMin = range.FloatMax = 0;
        }
    }
}
