namespace Varnok;

/// <summary>Shows the photo studio's notices, with a character who wears the season's rewards.</summary>
public class PhotoStudioInfoDialog : Dialog
{
    const string PLACEHOLDER_ID = "ziriz";
    const float MOVE_DELAY = 0.3f;

    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;
    [Injection] readonly NonstopEventDataManager dataManager = null!;
    [Managed] Chore? timerChore;
    readonly Dictionary<string, CompositeRigCharacter> characters = [];

    /// <summary>Begin: a season has begun. Info: the rules of the phase. Complete: all phases are won. End: the season is over.</summary>
    public enum DialogType { Begin, Info, Complete, End }

    public DialogType DialogSetupType { get; private init; }

    /// <summary>The ID of the season that the dialog is about; may be empty.</summary>
    public string EventId { get; private init; } = "";

    public override string TemplateName => "UI/PhotoStudioInfoDialog";

    string ContentId => DialogSetupType switch
    {
        DialogType.Begin => "desc_studioStart_2",
        DialogType.Info => NonstopEventDataManager.GetReward(EventId, dataManager.CurrentProgress.Phase).NoticeText is { Length: > 0 } notice
            ? notice
            : "desc_studioStart_1",
        DialogType.Complete => "desc_studioEnd_2",
        _ => "desc_studioEnd_1",
    };

    public static PhotoStudioInfoDialog Show(DialogType dialogType, string eventId, DialogOptions options)
    {
        var dialog = new PhotoStudioInfoDialog { DialogSetupType = dialogType, EventId = eventId, Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var isBegin = DialogSetupType == DialogType.Begin;
        Tr.SetChildActiveByName("CloseButton", isBegin);
        SetTextId("ContentText", ContentId);
        SetTextId("OkButton/Text", isBegin ? "btn_start" : "btn_ok");
        var isRunning = isBegin || DialogSetupType == DialogType.Info;
        timerChore = Chore.Execute(EventTimer.Run(Tr.FindChildByPath<Text>("Time/Text")!, () => isRunning ? dataManager.GetRemainTime() : TimeSpan.Zero));

        var parentName = DialogSetupType == DialogType.End ? "ImageEnd" : "ImageInfo";
        var pictures = Tr.FindChildByName("Pictures")!;
        pictures.ShowOnlyChild(parentName);
        SetupTemplate(pictures.FindChildByName(parentName)!);
        return true;
    }

    protected override void OnCleanup()
    {
        foreach (var character in characters.Values) UICharacterManager.Cleanup(character);
        characters.Clear();
        // Its placeholder has been replaced, so the dialog can't be used again.
        if (Tr) EngineObject.DestroyNow(Tr.Node);
        base.OnCleanup();
    }

    void SetupTemplate(Transform picture)
    {
        var costumes = Enumerable.Range(0, NonstopEventDataManager.EVENT_PHASE_COUNT)
            .SelectMany(phase => NonstopEventDataManager.GetReward(EventId, phase).CostumeItems).ToList();
        var modelId = costumes.Count > 0 ? costumes[0].CharacterId! : PLACEHOLDER_ID;
        UICharacterManager.ProcessCharacterReplace(Tr, picture, dialogCanvas, dialogCanvas.SortingOrder + 1, characters, new() { [PLACEHOLDER_ID] = modelId });
        var model = characters[modelId];
        foreach (var costume in costumes.Where(costume => costume.CharacterId == modelId)) model.SetCostume(costume);
        model.Apply();
    }

    /// <summary>Starts the journey to the studio. Doesn't use the click itself, as a double click confirms only once.</summary>
    [Handler]
    void Handler(Confirmed msg)
    {
        if (msg.Dialog == this && DialogSetupType == DialogType.Begin) new NonstopEventModule.MoveToEventRegionCall().DelayedDispatch(MOVE_DELAY);
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);
}
