/*
 * Lets curves read and write a component's settings as a Vector4. Find looks the name up in the
 * plan of the component's type and pairs the setting with conversions for its value type. The
 * result is used through AnimatedMember, whose Set and part access rely on the count given here.
 */
namespace Engine;

/// <summary>A number, colour, vector or flag of a component.</summary>
internal sealed class ComponentMember<T>(Component component, SettingMember<T> member, int count, Func<T, Vector4> read, Func<Vector4, T> write) : AnimatedMember
{
    protected override int Count => count;
    /// <summary>
    /// Once this is false, ClipBinding searches for the member again.
    /// </summary>
    public override bool IsAlive => component;

    public override Vector4 Value
    {
        get => read(member.Read(component));
        set => member.Write(component, write(value));
    }
}

internal static class ComponentMember
{
    /// <summary>
    /// A single number fills all four parts when read and is taken from X when written. Whole
    /// numbers are rounded, and flags are on only above 0.5. "enabled" is tried only when the plan
    /// yields no setting of a supported type; null makes the binding skip the curve.
    /// </summary>
    public static AnimatedMember? Find(Component component, string name) => MemberPlan.Of(component.GetType()).Find(name) switch
    {
        SettingMember<float> m => new ComponentMember<float>(component, m, 1, v => new(v), v => v.X),
        SettingMember<int> m => new ComponentMember<int>(component, m, 1, v => new(v), v => (int)MathF.Round(v.X)),
        SettingMember<bool> m => new ComponentMember<bool>(component, m, 1, v => new(v ? 1 : 0), v => v.X > 0.5f),
        SettingMember<Color> m => new ComponentMember<Color>(component, m, 4, v => v, v => v),
        SettingMember<Vector2> m => new ComponentMember<Vector2>(component, m, 2, v => new(v, 0, 0), v => new(v.X, v.Y)),
        SettingMember<Vector3> m => new ComponentMember<Vector3>(component, m, 3, v => new(v, 0), v => new(v.X, v.Y, v.Z)),
        SettingMember<Vector4> m => new ComponentMember<Vector4>(component, m, 4, v => v, v => v),
        _ when name.Equals("enabled", StringComparison.OrdinalIgnoreCase) && component is ScriptComponent script => new EnabledMember(script),
        _ => null,
    };

    sealed class EnabledMember(ScriptComponent component) : AnimatedMember
    {
        protected override int Count => 1;
        public override bool IsAlive => component;
        public override Vector4 Value { get => new(component.Enabled ? 1 : 0); set => component.Enabled = value.X > 0.5f; }
    }
}
