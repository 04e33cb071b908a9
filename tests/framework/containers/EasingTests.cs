namespace Quorin.Tests;

public class EasingTests
{
    public static TheoryData<Easing.Equation> All => [.. Enum.GetValues<Easing.Equation>()];

    [Theory, MemberData(nameof(All))]
    public void Every_curve_is_chosen_by_its_name_and_runs_unbroken_from_0_to_1(Easing.Equation equation)
    {
        var curve = Easing.Select(equation);

        Assert.Equal(equation.ToString(), curve.Method.Name);
        Assert.Equal(0, curve(0), 0.001f);
        Assert.Equal(1, curve(1), 0.001f);
        for (var t = 0f; t < 1; t += 0.001f)
            Assert.True(Math.Abs(curve(t + 0.001f) - curve(t)) < 0.05f, $"jumps at {t}");
    }

    [Theory]
    [InlineData(Easing.Equation.QuadOut, 0.5, 0.75)]
    [InlineData(Easing.Equation.QuadOutIn, 0.25, 0.375)]
    [InlineData(Easing.Equation.CubicInOut, 0.25, 0.0625)]
    [InlineData(Easing.Equation.QuartOut, 0.5, 0.9375)]
    [InlineData(Easing.Equation.QuintIn, 0.5, 0.03125)]
    [InlineData(Easing.Equation.ExpoInOut, 0.5, 0.5)]
    [InlineData(Easing.Equation.CircIn, 0.6, 0.2)]
    [InlineData(Easing.Equation.SineInOut, 0.25, 0.35355)]
    [InlineData(Easing.Equation.ElasticOut, 0.15, 1.35355)]
    [InlineData(Easing.Equation.BounceOut, 0.5, 0.765625)]
    [InlineData(Easing.Equation.BackOut, 0.5, 1.0877)]
    [InlineData(Easing.Equation.BackIn, 0.5, -0.0877)]
    [InlineData(Easing.Equation.BackInOut, 0.25, -0.09968)]
    public void Curves_bend_as_the_animations_expect(Easing.Equation equation, float t, float expected) =>
        Assert.Equal(expected, Easing.Select(equation)(t), 0.0001f);

    [Fact]
    public void The_timed_form_runs_from_the_start_value_by_the_change()
    {
        Assert.Equal(10, Easing.ExpoOut(0, 10, -4, 2));
        Assert.Equal(7, Easing.QuadOut(1, 10, -4, 2));
        Assert.Equal(6, Easing.ExpoOut(2, 10, -4, 2));
    }
}
