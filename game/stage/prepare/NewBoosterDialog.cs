using System.Collections;

namespace Varnok;

/// <summary>Introduces a booster (0 to 2) or a tool (3 to 5) that the player can use from now on, but doesn't give any.</summary>
public class NewBoosterDialog : BoosterDialog
{
    /// <summary>The stash keeps the stage under this key from its win until the dialog has opened.</summary>
    const string STAGE_TO_INTRODUCE = "NewBoosterStage";

    /// <summary>The main stages that have introduced a booster or tool, with its index.</summary>
    static readonly Dictionary<int, int> FREE_BOOSTER_TUTORIAL = new() { [9] = 0, [11] = 1, [13] = 2, [7] = 3, [17] = 4, [21] = 5 };

    public override string TemplateName => "UI/NewBoosterDialog";

    /// <summary>Remembers what a won stage has brought, until the player is shown it: after the celebration, or else in the town.</summary>
    public static void ExpectAfter(StagePlayInfo play)
    {
        if (!TutorialOptions.IsTutorialOn || play.Kind != StageKind.Main || !FREE_BOOSTER_TUTORIAL.ContainsKey(play.StageNumber)) return;
        StashStorage.SetInt(STAGE_TO_INTRODUCE, play.StageNumber);
        StorageModule.SaveNow<StashStorage>();
    }

    /// <summary>Shows what is expected; null when there is nothing new.</summary>
    public static NewBoosterDialog? ShowExpected() =>
        FREE_BOOSTER_TUTORIAL.TryGetValue(StashStorage.GetInt(STAGE_TO_INTRODUCE, defValue: 0), out var booster)
            ? Show(booster, DialogOptions.AutoClose | DialogOptions.CancelWhenTouchOutside)
            : null;

    public static NewBoosterDialog Show(int boosterIndex, DialogOptions options)
    {
        var dialog = new NewBoosterDialog { BoosterIndex = boosterIndex, Options = options, PopupOpenSound = "PopUpShow01" };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetTextId("DescText", DescriptionId);
        return true;
    }

    protected override IEnumerator InAnimation()
    {
        yield return base.InAnimation();
        StashStorage.RemoveInt(STAGE_TO_INTRODUCE);
        StorageModule.SaveNow<StashStorage>();
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
}
