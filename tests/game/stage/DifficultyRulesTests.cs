/*
 * Checks how DifficultyRules changes the level in BasicStorage after time away, a loss or a win,
 * and how GetEffective lowers it for days without a win and for a purchase. No engine is started:
 * the rules work on static fields, which Reset puts back before and after each test so that no
 * other test sees them.
 */
using Varnok.Model;

namespace Varnok.Tests;

public sealed class DifficultyRulesTests : IDisposable
{
    static readonly DateTime now = new(2026, 5, 10, 10, 0, 0);

    public DifficultyRulesTests() => Reset();

    public void Dispose() => Reset();

    /// <summary>
    /// The tests below count from the default level, which reads as 130 when nothing lowers it.
    /// </summary>
    static void Reset() =>
        (BasicStorage.DifficultyLevel, BasicStorage.LevelTryCount, BasicStorage.LastBillingTime, BasicStorage.DifficultyUpdateTime) = (DifficultyOptions.DefaultLevel, 0, default, default);

    /// <summary>
    /// The first 24 hours are free, then each hour takes one: 30 hours give 100 - 6 = 94. The level
    /// stops at 30, where 60 - 76 would be negative.
    /// </summary>
    [Theory]
    [InlineData(100, 24, 100)]
    [InlineData(100, 30, 94)]
    [InlineData(60, 100, 30)]
    [InlineData(30, 1000, 30)]
    public void Time_away_makes_it_easier(int level, int hoursAway, int expected)
    {
        BasicStorage.DifficultyLevel = level;
        DifficultyRules.CorrectByTime(now.AddHours(-hoursAway), now);
        Assert.Equal(expected, BasicStorage.DifficultyLevel);
    }

    /// <summary>
    /// Each day takes 20. At ten on May 10, a win at 22:00 on May 9 is one day old (110), one on
    /// May 8 two days (90), and one at 07:00 today costs nothing.
    /// </summary>
    [Theory]
    [InlineData("2026-05-09 22:00", 110)]   // a new day begins at six
    [InlineData("2026-05-10 07:00", 130)]
    [InlineData("2026-05-08 22:00", 90)]
    [InlineData(null, 1)]                   // never won
    public void So_does_each_day_without_a_win(string? lastClear, int expected) =>
        Assert.Equal(expected, DifficultyRules.GetEffective(lastClear == null ? null : DateTime.Parse(lastClear), now));

    [Fact]
    public void And_a_purchase_since_the_last_win()
    {
        BasicStorage.LastBillingTime = now.AddMinutes(-5);
        // The win was an hour ago, on the same day, so the 20 points come from the purchase alone.
        Assert.Equal(110, DifficultyRules.GetEffective(now.AddHours(-1), now));
    }

    /// <summary>
    /// From 130 a loss takes 2, or 1 on a difficult stage. The boost takes 20 even if the stage is
    /// difficult too, and both boosts together take 40.
    /// </summary>
    [Theory]
    [InlineData(StageSpecialty.None, 128)]
    [InlineData(StageSpecialty.DifficultLevel, 129)]
    [InlineData(StageSpecialty.EnableDifficultyLevelBoost | StageSpecialty.DifficultLevel, 110)]
    [InlineData(StageSpecialty.EnableDifficultyLevelBoost | StageSpecialty.EnableDifficultyLevelBoost2, 90)]
    public void A_loss_lowers_it_by_the_stage(StageSpecialty specialty, int expected)
    {
        DifficultyRules.Lose(new() { Specialty = specialty });
        Assert.Equal((expected, 1), (BasicStorage.DifficultyLevel, BasicStorage.LevelTryCount));
    }

    /// <summary>
    /// The level of 12 before the win plays no part: the result is 130, less 20 after 35 tries or
    /// 40 after 45. The tries then start from zero.
    /// </summary>
    [Theory]
    [InlineData(3, 130)]
    [InlineData(35, 110)]
    [InlineData(45, 90)]
    public void A_win_sets_it_back_lower_after_many_tries(int tries, int expected)
    {
        (BasicStorage.DifficultyLevel, BasicStorage.LevelTryCount) = (12, tries);
        DifficultyRules.Win();
        Assert.Equal((expected, 0), (BasicStorage.DifficultyLevel, BasicStorage.LevelTryCount));
    }
}
