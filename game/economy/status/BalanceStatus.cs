using System.Collections;

namespace Varnok;

/// <summary>Shows in the status bar how much the player has of something. It can be frozen until a reward has landed on it.</summary>
public abstract class BalanceStatus(ServerItemType itemType) : StatusEntity
{
    protected const DialogOptions HELP_OPTIONS = DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside;

    Text text = null!;

    /// <summary>Whether the counter follows the balance; false while it is frozen.</summary>
    public bool IsTrackMode { get; private set; }

    /// <summary>The number that the counter shows.</summary>
    public int Value { get; private set; }

    /// <summary>The amount that the player owns.</summary>
    public int Balance => SyncResources.GetCount(itemType);

    /// <summary>Freezes the counter at a value, or lets it follow the balance again, as every change of the game's state does.</summary>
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

    /// <summary>Shows what a currency is good for. Meanwhile, the town takes no input.</summary>
    protected static IEnumerator Explain([Names(NameKind.Template)] string templateName, DialogOptions options)
    {
        yield return TownCanvasController.Block();
        yield return ImageTemplateDialog.Show(templateName, options).WaitForClose();
    }

    [Handler]
    void Handler(Inventory.ItemUpdated msg)
    {
        if (msg.Type == itemType) UpdateValue();
    }
}
