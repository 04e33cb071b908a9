using System.Reflection;

namespace Quorin;

/// <summary>A field that developers change while the game runs.</summary>
public partial class DevVariable
{
    /// <summary>Stands between the fields of a line of <see cref="Serialize"/>.</summary>
    public const char SEPARATOR = '|';

    /// <param name="target">None for a static field.</param>
    /// <param name="name">None for the field's own.</param>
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

    /// <summary>With its group: "UIOptions.ShowFps".</summary>
    public string FullName { get; }
    public VariableReferencer Reference { get; }
    public SliderDesc SliderInfo { get; }

    /// <summary>The debug menu shows it, as it does every variable with a range.</summary>
    public bool ShouldScreenBinded { get; }
    public bool IsSeparatorRequired { get; }

    /// <summary>Edited since the watcher last told its viewers.</summary>
    public bool Dirty { get; set; }

    /// <summary>One line for viewers: name, type, value, both ranges, separator.</summary>
    public string Serialize() => string.Join(SEPARATOR,
        FullName, Reference.IsEnum ? Reference.Type.FullName : Reference.Type.Name, Reference.StringValue,
        SliderInfo.IntMin, SliderInfo.IntMax, SliderInfo.IntStep,
        VariableReferencer.ToText(SliderInfo.FloatMin), VariableReferencer.ToText(SliderInfo.FloatMax), VariableReferencer.ToText(SliderInfo.FloatStep),
        IsSeparatorRequired);

    /// <summary>A range of the other kind of number becomes one of the field's own.</summary>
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
