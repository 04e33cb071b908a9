namespace Varnok;

/// <summary>A gift of coins and a booster for clearing a number of runway stages.</summary>
/// <param name="Level">The number of runway stages that must be cleared.</param>
public sealed record RunwayGift(int Level, int Coins, int BoosterIndex)
{
    public static readonly RunwayGift[] All = [new(3, 200, 0), new(7, 500, 2), new(15, 1000, 1)];

    public static int LastLevel => All[^1].Level;

    /// <summary>The number of the gift, counted from 1, as the templates name it.</summary>
    public int Step => Array.IndexOf(All, this) + 1;

    public bool IsGiven => BasicStorage.RepeatStageLast >= Level;

    /// <summary>Returns the gift for this number of stages; null when there is none.</summary>
    public static RunwayGift? At(int level) => Array.Find(All, gift => gift.Level == level);

    /// <summary>Shows the gift. The caller must then give it to the player.</summary>
    public Dialog Present() =>
        Show("UI/BonusLevelRewardDialog", "desc_specialLevel_03", "desc_specialLevel_04", "PopUpShow01", DialogOptions.AutoCloseChildDialog);

    public Dialog Preview() =>
        Show("UI/BonusLevelRewardPreviewDialog", IsGiven ? "desc_rewardedPreview" : "desc_rewardPreview", "btn_ok", "PopupOpen",
            DialogOptions.AutoCloseChildDialog | DialogOptions.CancelWhenTouchOutside);

    public List<ServerItem> GetItems() => [ServerItem.NewCoin(Coins), ServerItem.NewStackable(SyncResources.BoosterIndexToType(BoosterIndex), 1)];

    BasicDialog Show([Names(NameKind.Template)] string template, [Names(NameKind.Text)] string titleId, [Names(NameKind.Text)] string buttonId,
        [Names(NameKind.Sound)] string sound, DialogOptions options)
    {
        var dialog = BasicDialog.Show(I18N.GetText(titleId), "", I18N.GetText(buttonId), "", template, sound, options);
        dialog.Tr.FindChildByPath("Icon")!.ShowOnlyChild($"Reward{Step}");
        dialog.Tr.FindChildByPath<Text>("Rewards/RewardCoin/Text")!.Value = $"{Coins}";
        dialog.Tr.FindChildByPath("Rewards/RewardBooster/Icon")!.ShowOnlyChild($"{BoosterIndex + 1}");
        return dialog;
    }
}
