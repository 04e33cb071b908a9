namespace Varnok;

/// <summary>Changes the player's difficulty level, the one number that the game keeps for this, after each game and pause.</summary>
static class DifficultyRules
{
    const int LOWEST = 1;

    /// <summary>After this many hours without playing, the level falls by one per hour, down to the lower limit.</summary>
    const int HOURS_AWAY = 25, FLOOR_AWAY = 30;
    const int BONUS_AFTER_BILLING = 20, BONUS_PER_DAY = 20;
    const int HOUR_OF_NEW_DAY = 6;

    /// <summary>From this stage on, nobody gets the easiest tier.</summary>
    const int ADVANCED_STAGE = 100;

    /// <summary>Lowers the level after a long time without playing.</summary>
    public static void CorrectByTime(DateTime lastPlay, DateTime now)
    {
        var reference = lastPlay > BasicStorage.DifficultyUpdateTime ? lastPlay : BasicStorage.DifficultyUpdateTime;
        var hours = (int)Math.Clamp((now - reference).TotalHours, 0, int.MaxValue / 2);
        var isDue = hours >= HOURS_AWAY && BasicStorage.DifficultyLevel > FLOOR_AWAY;
        if (isDue) BasicStorage.DifficultyLevel = Math.Max(BasicStorage.DifficultyLevel - hours + HOURS_AWAY - 1, FLOOR_AWAY);
        Log(isDue ? "시간 보정 적용" : "시간 보정 조건 충족되지 않음");
    }

    /// <summary>Returns the level for one game, which is lower after a purchase and for each day without a win.</summary>
    /// <param name="lastClear">The time of the last win; null for never.</param>
    public static int GetEffective(DateTime? lastClear, DateTime now)
    {
        var billing = BasicStorage.LastBillingTime;
        var clear = lastClear ?? (billing == DateTime.MinValue ? DateTime.MinValue.AddDays(1) : billing.AddDays(-1));
        var level = BasicStorage.DifficultyLevel;
        if (clear < billing)
        {
            level -= BONUS_AFTER_BILLING;
            Log("구매 후 첫 플레이 보정");
        }
        var days = Math.Ceiling((now.Date.AddHours(HOUR_OF_NEW_DAY) - clear).TotalDays);
        if (days >= 1)
        {
            level -= (int)Math.Min(BONUS_PER_DAY * days, DifficultyOptions.DefaultLevel);
            Log("클리어 후 지난 날짜 보정");
        }
        return Math.Clamp(level, LOWEST, DifficultyOptions.DefaultLevel);
    }

    /// <summary>Resets the level after a win; after many tries, to a lower one.</summary>
    public static void Win()
    {
        var band = BasicStorage.LevelTryCount switch { < 20 => 0, < 30 => 10, < 40 => 20, _ => 40 };
        BasicStorage.DifficultyLevel = Math.Max(DifficultyOptions.DefaultLevel - band, LOWEST);
        BasicStorage.LevelTryCount = 0;
        Log("스테이지 클리어에 의한 컨트롤러 중지 / Level 초기화");
    }

    public static void Lose(StagePlayInfo info)
    {
        var delta = info.HasSpecialty(StageSpecialty.EnableDifficultyLevelBoost2) ? DifficultyOptions.DifficultyLevelDeltaBoost2
            : info.HasSpecialty(StageSpecialty.EnableDifficultyLevelBoost) ? DifficultyOptions.DifficultyLevelDeltaBoost
            : info.IsDifficultStage() ? DifficultyOptions.DifficultyLevelDeltaOnDifficultLevel
            : DifficultyOptions.DifficultyLevelDelta;
        BasicStorage.DifficultyLevel = Math.Max(BasicStorage.DifficultyLevel - delta, LOWEST);
        BasicStorage.LevelTryCount++;
        Log($"Level 조정 -{delta} (boost={info.HasSpecialty(StageSpecialty.EnableDifficultyLevelBoost)})");
    }

    /// <summary>Returns the id of the tier that a level belongs to; empty when the table has none for it.</summary>
    public static string GetTier(int level)
    {
        if (Scouter.IsActive() && !Scouter.UseOriginalDifficulty()) return Scouter.CurrentDifficulty;
        var rows = TiersHardestFirst();
        var tier = rows.FindIndex(row => row.From <= level && level <= row.To);
        if (tier < 0) return "";
        return rows[Math.Clamp(tier, 0, rows.Count - (SyncResources.StageNumber >= ADVANCED_STAGE ? 2 : 1))].Id;
    }

    /// <summary>Returns the tier that is some steps easier.</summary>
    public static string GetEasierTier(string tier, int steps)
    {
        var rows = TiersHardestFirst();
        var index = rows.FindIndex(row => row.Id == tier);
        return rows.Count == 0 ? tier : rows[Math.Min((index < 0 ? rows.Count - 1 : index) + steps, rows.Count - 1)].Id;
    }

    /// <summary>Logs a text, except while the automatic tester plays thousands of games.</summary>
    public static void Log(string text)
    {
        if (!Scouter.IsActive()) EngineConsole.Info(text);
    }

    static List<DifficultyRow> TiersHardestFirst() => [.. GameDB.DifficultyTable.Rows.OrderByDescending(row => row.From)];
}
