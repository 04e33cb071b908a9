using System.Collections;

namespace Varnok;

// The part of the dialog with the three boosters: rocket and butterfly, cube, and bomb.
public partial class StagePrepareDialog
{
    readonly List<BoosterFrame> frames = [];

    public bool UseBooster1 => IsUsed(0);
    public bool UseBooster2 => IsUsed(1);
    public bool UseBooster3 => IsUsed(2);

    // Whether each booster is free now, so that none is taken from the player's stock.
    public bool InfiniteBooster1 => IsInfiniteMode(0);
    public bool InfiniteBooster2 => IsInfiniteMode(1);
    public bool InfiniteBooster3 => IsInfiniteMode(2);

    /// <summary>Whether each booster is selected.</summary>
    bool[] UseBoosters { get; init; } = [];

    /// <summary>Copies the player's choice of boosters to the info for the game.</summary>
    public void CopyBoostersTo(StagePlayInfo info)
    {
        info.UseBooster1 = UseBooster1;
        info.UseBooster2 = UseBooster2;
        info.UseBooster3 = UseBooster3;
        info.InfiniteBooster1 = InfiniteBooster1;
        info.InfiniteBooster2 = InfiniteBooster2;
        info.InfiniteBooster3 = InfiniteBooster3;
    }

    static bool IsOwned(int index) => SyncResources.BoosterIndexToCount(index) > 0;

    /// <summary>Whether the booster is selected and can still be used, as its free period may have ended meanwhile.</summary>
    bool IsUsed(int index) => UseBoosters[index] && (IsInfiniteMode(index) || IsOwned(index) && IsBoosterEnable(index));

    /// <summary>Whether the booster can be used on this stage. A stage that introduces a booster allows no other.</summary>
    bool IsBoosterEnable(int index) => !TutorialOptions.IsTutorialOn || !IsMain
        || (HasBoosterTutorial ? index == boosterTutorialIndex : PlayInfo.StageNumber >= boosterLessons[index].StageNumber);

    /// <summary>Whether the booster is free now. A stage that introduces a booster gives it for free.</summary>
    bool IsInfiniteMode(int index) =>
        HasBoosterTutorial ? index == boosterTutorialIndex : InfiniteBooster.IsInfiniteTime(InfiniteBooster.TranslateInfiniteItem(index));

    void InitBoosters()
    {
        for (var index = 0; index < UseBoosters.Length; index++)
        {
            var frame = new BoosterFrame(Tr.FindChildByPath($"BoosterGroup/Booster{index + 1}")!, index);
            frames.Add(frame);
            frame.Button.Enabled = index != boosterTutorialIndex;
            frame.ShowUnlockStage(PlayInfo.StageNumber < boosterLessons[index].StageNumber ? boosterLessons[index].StageNumber : null);
            UseBoosters[index] = IsInfiniteMode(index) || IsUsed(index);
            UpdateBoosterState(index);
        }
    }

    void Select(int index, bool isSelected)
    {
        UseBoosters[index] = isSelected;
        UpdateBoosterState(index);
    }

    void UpdateBoosterState(int index)
    {
        var look = !IsBoosterEnable(index) ? BoosterFrame.Look.Locked
            : UseBoosters[index] ? IsInfiniteMode(index) ? BoosterFrame.Look.Infinited : BoosterFrame.Look.Selected
            : IsOwned(index) ? BoosterFrame.Look.Deselected
            : BoosterFrame.Look.Empty;
        frames[index].Show(look);
        if (look == BoosterFrame.Look.Infinited && !HasBoosterTutorial) frames[index].StartTimer(whenOver: () => Select(index, isSelected: false));
    }

    IEnumerator ToggleBoosterChore(int index)
    {
        if (BlockedByTutorial) yield break;
        TutorialEnd();
        SoundModule.PlaySound("ButtonClick");
        if (IsConfirmed || IsCanceled || IsInfiniteMode(index)) yield break;
        if (!IsBoosterEnable(index)) yield return ExplainLock(index);
        else if (UseBoosters[index] || IsOwned(index)) Select(index, !UseBoosters[index]);
        else yield return BuyBooster(index);
    }

    IEnumerator BuyBooster(int index)
    {
        var offer = BoosterBuyDialog.Show(index, DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside);
        yield return offer.WaitForInput();
        // The booster is selected before the offer has closed, because the start button works again from now on.
        if (offer.IsConfirmed) Select(index, isSelected: true);
        if (!offer.WantsCoinShop) yield break;
        yield return offer.WaitForClose();
        if (IsClose) yield break;
        yield return DialogSequence.PurchaseCoin(DialogOptions.AutoCloseChildDialog);
        // The player may have bought boosters in the shop.
        for (var i = 0; i < frames.Count; i++) UpdateBoosterState(i);
    }

    [Handler("./Booster1", ChoreScheme.SingleManaged)] IEnumerator Handler_Booster1Button(InputAssistant.Clicked msg) => ToggleBoosterChore(0);
    [Handler("./Booster2", ChoreScheme.SingleManaged)] IEnumerator Handler_Booster2Button(InputAssistant.Clicked msg) => ToggleBoosterChore(1);
    [Handler("./Booster3", ChoreScheme.SingleManaged)] IEnumerator Handler_Booster3Button(InputAssistant.Clicked msg) => ToggleBoosterChore(2);

    [Handler]
    void Handler(InfiniteBooster.InfiniteBoosterAdded msg)
    {
        if (Tr.Node.ActiveSelf) Select(msg.BoosterIndex, isSelected: true);
    }
}
