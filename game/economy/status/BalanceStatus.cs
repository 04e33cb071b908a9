using System.Collections;

namespace Varnok;

/// <summary>
/// A counter of something that the account holds. It follows the balance, unless somebody has frozen it so that the number changes
/// when a reward lands.
/// </summary>
public abstract class BalanceStatus(ServerItemType itemType) : StatusEntity
{
    protected const DialogOptions HELP_OPTIONS = DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside;

    Text text = null!;

    /// <summary>False while it is frozen.</summary>
    public bool IsTrackMode { get; private set; }

    /// <summary>The number that it shows.</summary>
    public int Value { get; private set; }

    /// <summary>What the player has.</summary>
    public int Balance => SyncResources.GetCount(itemType);

    /// <summary>Freezes the counter at a value, or lets it follow the balance again. A change of the app's state does that, too.</summary>
    public virtual void SetTrackMode(bool isTrackMode, int customValue = 0)
    {
        Value = customValue;
        IsTrackMode = isTrackMode;
        UpdateValue();
    }

    public void UpdateValue()
    {
        if (IsTrackMode) Value = Balance;
        Redraw();
    }

    public override void ClearState()
    {
        SetTrackMode(isTrackMode: true);
        base.ClearState();
    }

    protected override bool OnSetup()
    {
        text = RectTr.FindChildByName<Text>("Text")!;
        if (!base.OnSetup()) return false;
        SetTrackMode(isTrackMode: true);
        return true;
    }

    protected override void Draw() => TextExForLocalize.SetText(text, $"{Value}");

    /// <summary>Tells what a currency is good for; the town is deaf meanwhile.</summary>
    protected static IEnumerator Explain([Names(NameKind.Template)] string templateName, DialogOptions options)
    {
        // A chore of its own: the town hears again even if the caller is cancelled.
        yield return Chore.Create(Show());

        IEnumerator Show()
        {
            TownCanvasController.SetBlockStatus(status: true);
            yield return ImageTemplateDialog.Show(templateName, options).WaitForClose();
            TownCanvasController.SetBlockStatus(status: false);
        }
    }

    [Handler]
    void Handler(Inventory.ItemUpdated msg)
    {
        if (msg.Type == itemType) UpdateValue();
    }
}
