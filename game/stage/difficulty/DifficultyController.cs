namespace Varnok;

/// <summary>
/// Chooses the colours of new pieces. After the first turns of a main stage, the colours that the goals need come more or less often,
/// depending on the player's difficulty level.
/// </summary>
public class DifficultyController : ResettableEntity
{
    static readonly Changed changedMsg = new();

    readonly List<TileColor> colors = [];

    [Injection] readonly StageData stageData = null!;
    [Injection] readonly TileCounter tileCounter = null!;
    [PostInjection] readonly TurnCounter? turnCounter;
    [PostInjection] readonly Stage? stage;

    // The chances of the colours in use, most wanted first.
    float[] weights = [];
    float total;
    int activeTurn;
    bool isDisabled, isActive, isAssistChecked;

    /// <summary>Sent when other chances are used.</summary>
    public class Changed : MessageBase;

    /// <summary>The difficulty level of this game, which may differ from the saved one.</summary>
    public int DifficultyLevel { get; private set; }
    public string DifficultyName { get; private set; } = "";
    public DifficultyDataRow? DifficultyData { get; private set; }

    /// <summary>Returns the tier of a level; empty when it has none.</summary>
    public static string GetDifficultyName(int difficultyLevel) => DifficultyRules.GetTier(difficultyLevel);

    /// <summary>Returns the colour for a new piece.</summary>
    public TileColor GetRandomColor()
    {
        if (!isActive || DifficultyData is { BombLimit: > 0 } data && tileCounter.BombCount > data.BombLimit) return stageData.RandomPickUsableTileColor();
        colors.Clear();
        for (var i = 0; i < stageData.UsableColorCount; i++) colors.Add(tileCounter.GetColor(i));
        PutWantedFirst();

        var pick = RandomEx.Range(0, total);
        for (var i = 0; i < weights.Length - 1; i++)
        {
            pick -= weights[i];
            if (pick < 0) return colors[i];
        }
        return colors[^1];
    }

    protected override bool OnSetup()
    {
        var info = stageData.PlayInfo;
        var isAdjusted = !info.HasSpecialty(StageSpecialty.DisableDifficultyAdjustRule);
        // Files that aren't in the table of stages don't change the player's level.
        if (info.Kind != StageKind.Etc && (!Scouter.IsActive() || Scouter.UseOriginalDifficulty())) CorrectByTime(info.Group, isAdjusted);
        if (!isAdjusted) DifficultyRules.Log("DisableDifficultyAdjustRule 옵션으로 특별 보정 스킵");
        DifficultyLevel = isAdjusted ? DifficultyRules.GetEffective(StagePlayStateModule.GetLastClearTime(info.Group), TimeModule.Now()) : BasicStorage.DifficultyLevel;
        isDisabled = info.Kind != StageKind.Main || info.HasSpecialty(StageSpecialty.DisableDifficultyController);
        DifficultyRules.Log(isDisabled ? "컨트롤러 사용안함" : "컨트롤러 사용함");
        isActive = isAssistChecked = false;
        activeTurn = EngineRandom.Range(DifficultyOptions.ControlStartTurnMin, DifficultyOptions.ControlStartTurnMax + 1);
        SetTier(GetDifficultyName(DifficultyLevel));
        return true;
    }

    protected override void OnCleanup() => (weights, total) = ([], 0);

    static void CorrectByTime(string group, bool isAdjusted)
    {
        var now = TimeModule.Now();
        if (isAdjusted) DifficultyRules.CorrectByTime(StagePlayStateModule.GetLastPlayTime(group, now), now);
        else DifficultyRules.Log("DisableDifficultyAdjustRule 옵션으로 시간 보정 스킵");
        BasicStorage.DifficultyUpdateTime = now;
        StorageModule.Save<BasicStorage>();
    }

    /// <summary>Moves the colours of unfinished goals to the front, where the first chances are for them.</summary>
    void PutWantedFirst()
    {
        var place = 0;
        foreach (var objective in EntitySystem.Enumerable<ColorObjective>())
        {
            if (objective.IsCompleted) continue;
            var at = colors.IndexOf(objective.ObjectiveColor);
            if (at > place) (colors[at], colors[place]) = (colors[place], colors[at]);
            place++;
        }
    }

    void SetTier(string name)
    {
        DifficultyName = name;
        var count = stageData.UsableColorCount;
        DifficultyData = GameDB.DifficultyDataTable.Rows.Find(row => row.Difficulty == name && row.ColorCount == count);
        weights = DifficultyData is { } data
            ? new[] { data.Color1, data.Color2, data.Color3, data.Color4, data.Color5, data.Color6 }[..count]
            : [.. Enumerable.Repeat(1f, count)];
        total = weights.Sum();
        if (DifficultyData == null && !isDisabled) EngineConsole.Error($"난이도에 대한 정보가 없습니다. {name} {count}");
        changedMsg.Dispatch();
    }

    /// <summary>Switches to an easier tier, at most once, when the player has reached little after many turns.</summary>
    void Assist()
    {
        if (isAssistChecked || turnCounter!.CurrentTurn <= stageData.MaxActionCount * DifficultyOptions.AssistCheck) return;
        isAssistChecked = true;
        if (GetProgress() >= DifficultyOptions.AssistProgress) return;
        var tier = DifficultyRules.GetEasierTier(DifficultyName, DifficultyOptions.AssistTierStep);
        EngineConsole.Info($"컨트롤러 어시스트 Tier {DifficultyName} -> {tier}");
        SetTier(tier);
    }

    /// <summary>Returns the average progress of all goals, from 0 to 1; 1 when there are none.</summary>
    static float GetProgress()
    {
        var (sum, count) = (0f, 0);
        foreach (var objective in EntitySystem.Enumerable<Objective>()) (sum, count) = (sum + objective.Progress, count + 1);
        return count > 0 ? sum / count : 1;
    }

    [Handler]
    void Handler(TurnCounter.TurnStart msg)
    {
        if (isDisabled) return;
        if (turnCounter!.CurrentTurn == activeTurn)
        {
            isActive = true;
            DifficultyRules.Log("컨트롤러 활성화");
        }
        Assist();
    }

    [Handler]
    void Handler(Objective.Changed msg)
    {
        if (!isActive || GetProgress() <= DifficultyOptions.ControlCutByProgress) return;
        isActive = false;
        DifficultyRules.Log("진행률에 의한 컨트롤러 중지");
    }

    [Handler]
    void Handler(TileCounter.BombCountChanged msg)
    {
        if (!isActive || DifficultyData is not { BombLimit: > 0 and var limit }) return;
        if (msg.PrevBombCount <= limit && msg.BombCount > limit) DifficultyRules.Log("폭탄 수에 의한 컨트롤러 일시중지");
        if (msg.PrevBombCount > limit && msg.BombCount <= limit) DifficultyRules.Log("폭탄 수에 의한 컨트롤러 일시중지 해제");
    }

    [Handler] void Handler(StageData.UsableColorChanged msg) => SetTier(DifficultyName);

    [Handler]
    void Handler(StageFinishDirect.StageTotallyFinished msg)
    {
        if (isDisabled) return;
        isActive = false;
        if (msg.FinishType == FinishType.Success) DifficultyRules.Win();
        else if (msg.FinishType == FinishType.Fail || IsLateGiveUp()) DifficultyRules.Lose(stageData.PlayInfo);
        if (!Scouter.IsActive()) StorageModule.SaveNow<BasicStorage>();
    }

    bool IsLateGiveUp() => stageData.PlayInfo.HasSpecialty(StageSpecialty.AlwaysDifficultyLevelDown)
        || stage != null && stage.ActionCount >= stageData.MaxActionCount * DifficultyOptions.AllowDifficultyLevelProgressWhenGiveUp;
}
