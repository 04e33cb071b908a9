namespace Varnok;

/// <summary>Encourages the player: announces that a goal is near, praises great moves, and points at a tool near the end.</summary>
public class StagePlayDirect : ResettableEntity
{
    public const string INTENSE_BGM = "StageBgm_Intense";

    const int ITEM_BUTTON_TWEEN_TURN_COUNT = 3;
    const int FEW_PIECES = 5, PRAISED_PIECES = 15, PRAISED_MATCHES = 3;
    const float NEARLY_DONE = 0.7f;

    /// <summary>The main stages from which on the partners' own tools can be used.</summary>
    const int SCISSORS_STAGE = 17, HAMMER_STAGE = 21;

    [Injection] readonly Stage stage = null!;
    [Injection] readonly StageData stageData = null!;
    [Injection] readonly StageTutorial tutorial = null!;
    bool isFewLeft, isLastOne, isStageCleared, isLastTurn;

    // Counted from the start of the turn.
    int comboCount, matchCount;

    /// <summary>The number of moves that were left at the last check for a tool; -1 before the first.</summary>
    int lastTurnCount = -1;

    /// <summary>Sent when one piece is missing to win.</summary>
    public class LastOne : MessageBase;

    /// <summary>Sent when a few pieces of the last goal are missing.</summary>
    public class FewLeft : MessageBase
    {
        public int Count;
    }

    /// <summary>Sent when a move has destroyed many pieces.</summary>
    public class Compliment : MessageBase
    {
        public int Count;
    }

    public bool IsPlayIntenseBGM { get; private set; }

    bool IsVoiceAllowed => !isStageCleared && !isLastTurn;

    protected override bool OnSetup() => true;

    protected override void OnCleanup()
    {
        IsPlayIntenseBGM = isFewLeft = isLastOne = isStageCleared = isLastTurn = false;
        lastTurnCount = -1;
        ResetComboCount();
    }

    /// <param name="first">The first goal that isn't reached, counting pieces that still fly to the panel; null when all are.</param>
    static int GetObjectiveRemainCount(out Objective? first)
    {
        first = null;
        var count = 0;
        foreach (var objective in EntitySystem.Enumerable<Objective>())
        {
            if (objective.IsCompleteReserved) continue;
            first ??= objective;
            count++;
        }
        return count;
    }

    void Cheer()
    {
        if (GetObjectiveRemainCount(out var last) == 1 && Announce(last!)) return;
        if (isLastOne) TweenItemButton();
        if (IsVoiceAllowed && comboCount >= PRAISED_PIECES && matchCount >= PRAISED_MATCHES) new Compliment { Count = comboCount }.Dispatch();
    }

    /// <summary>Announces once that few pieces are missing, and once that one is. Returns whether it did.</summary>
    bool Announce(Objective last)
    {
        var pieces = last.GetPieceCount();
        if (pieces > 1 && (pieces > FEW_PIECES || last.GetPieceProgress() < NEARLY_DONE)) return false;

        // Bulbs and mufflers are near by their cells, but the player counts them as the panel does.
        var missing = last is CollectableObjective ? pieces : last.RemainCount;
        if (!isLastOne && missing == 1)
        {
            isFewLeft = isLastOne = true;
            PlayIntenseBGM();
            TweenItemButton();
            if (IsVoiceAllowed) new LastOne().Dispatch();
            return true;
        }
        if (isFewLeft) return false;
        isFewLeft = true;
        PlayIntenseBGM();
        if (IsVoiceAllowed) new FewLeft { Count = missing }.Dispatch();
        return true;
    }

    void PlayIntenseBGM()
    {
        if (!IsPlayIntenseBGM) SoundModule.PlayBGM(INTENSE_BGM);
        IsPlayIntenseBGM = true;
    }

    void TweenItemButton()
    {
        var left = stage.RemainActionCount;
        if (left == 0 || stage.IsFinished) return;
        if (isLastOne && left <= ITEM_BUTTON_TWEEN_TURN_COUNT && left <= lastTurnCount) ChooseTool()?.Dispatch();
        lastTurnCount = left;
    }

    /// <summary>Returns the message that points at a useful tool: the eraser, or the partner's own if dye must be spread.</summary>
    MessageBase? ChooseTool()
    {
        GetObjectiveRemainCount(out var last);
        if (last?.Info.ObjectiveType != ObjectiveType.Dye) return new EraserButton.FocusingCall();
        return stageData.PlayInfo switch
        {
            { Partner: PartnerCharacter.Ziriz } and not { Kind: StageKind.Main, StageNumber: < SCISSORS_STAGE } => new ScissorsButton.FocusingCall(),
            { Partner: PartnerCharacter.Vudivu } and not { Kind: StageKind.Main, StageNumber: < HAMMER_STAGE } => new HammerButton.FocusingCall(),
            _ => null
        };
    }

    void ResetComboCount() => comboCount = matchCount = 0;

    void CheckObjectivesCleared() => isStageCleared |= GetObjectiveRemainCount(out _) == 0;

    [Handler]
    void Handler(Stage.Stabled msg)
    {
        if (stage.IsStageClearProcessing) return;
        // The lesson's text would cover a banner, so announcements wait until the board rests after the lesson.
        if (tutorial.ShownStep == null) Cheer();
        ResetComboCount();
    }

    [Handler]
    void Handler(Stage.ActionCountChanged msg)
    {
        isLastTurn = msg.ActionCount == msg.MaxActionCount;
        TweenItemButton();
    }

    [Handler]
    void Handler(Match.MatchBegin msg)
    {
        if (msg.Match.BombType == BombType.None || stage.IsFinished) return;
        if (msg.Match.BombType == BombType.Cube || EngineRandom.ForLooks.Value < 0.5f)
            StageDirectorModule.PlayVoice(EngineRandom.ForLooks.Value < 0.5f ? "Yeah" : "Yes", delay: 0.5f);
    }

    [Handler] void Handler(Tile.DestroyBegined msg) => comboCount++;
    [Handler] void Handler(Match.Complete msg) => matchCount++;
    [Handler] void Handler(TurnCounter.TurnStart msg) => ResetComboCount();
    [Handler] void Handler(Objective.Completed msg) => CheckObjectivesCleared();
    [Handler] void Handler(CollectableObjective.CompleteReserved msg) => CheckObjectivesCleared();
}
