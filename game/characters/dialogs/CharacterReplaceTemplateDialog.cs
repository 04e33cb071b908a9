namespace Varnok;

/// <summary>A text dialog with a given template, which shows characters in place of the template's placeholders.</summary>
public class CharacterReplaceTemplateDialog : TextDialogBase
{
    [SceneObject("UIRoot/DialogCanvas")] readonly Canvas dialogCanvas = null!;

    readonly Dictionary<string, CompositeRigCharacter> characters = [];
    List<CompositeRigCharacter> madeCharacters = [];
    string templateName = "", parentName = "";

    public override string TemplateName => templateName;
    public string OkButton { get; set; } = "";

    public static CharacterReplaceTemplateDialog Show(string content, string ok, string templateName, string parentName, DialogOptions options) =>
        Show("", content, ok, templateName, parentName, options);

    /// <param name="parentName">The path of the node whose children are the placeholders.</param>
    public static CharacterReplaceTemplateDialog Show(string title, string content, string ok, string templateName, string parentName, DialogOptions options)
    {
        var dialog = new CharacterReplaceTemplateDialog
        {
            Title = title, Content = content, Options = options, OkButton = ok, templateName = templateName, parentName = parentName
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        SetButton("OkButton", OkButton);
        if (Tr.FindChildByPath(parentName) is { } parent)
            madeCharacters = UICharacterManager.ProcessCharacterReplace(Tr, parent, dialogCanvas, dialogCanvas.SortingOrder + 1, characters);
        else EngineConsole.Error($"{templateName} has no node {parentName} for characters");
        return true;
    }

    protected override void OnCleanup()
    {
        for (var i = madeCharacters.Count - 1; i >= 0; i--) UICharacterManager.Cleanup(madeCharacters[i]);
        madeCharacters.Clear();
        characters.Clear();
        // The template has lost its placeholders, so it is destroyed at once and can't be reused from the pool, not even in this frame.
        if (Tr) EngineObject.DestroyNow(Tr.Node);
        base.OnCleanup();
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);

    [Handler("./CloseButton")]
    void Handler_CloseButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Close);
}
