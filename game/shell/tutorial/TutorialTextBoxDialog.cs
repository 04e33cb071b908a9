namespace Varnok;

/// <summary>A dialog with a <see cref="TutorialTextBox"/>, which closes when the player touches the screen.</summary>
public class TutorialTextBoxDialog : Dialog
{
    string text = "";
    Vector2 rectVec, position;
    bool isTweenCursor, withoutCharacter;

    public override string TemplateName => TutorialTextBox.TEMPLATE;

    /// <param name="rectVec">The size of the box in canvas units.</param>
    /// <param name="position">The position of the middle of the box, in the world of the interface's camera.</param>
    public static TutorialTextBoxDialog Show(string text, Vector2 rectVec, Vector2 position, bool isTweenCursor, bool withoutCharacter, DialogOptions options)
    {
        var dialog = new TutorialTextBoxDialog
        {
            text = text,
            rectVec = rectVec,
            position = position,
            isTweenCursor = isTweenCursor,
            withoutCharacter = withoutCharacter,
            Options = options,
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var textBox = Tr.GetComponent<TutorialTextBox>()!;
        textBox.SetText(text, fontSizeRate: 1);
        if (withoutCharacter) textBox.SetRectWithoutCharacter(rectVec.X, rectVec.Y);
        else textBox.SetRect(rectVec.X, rectVec.Y);
        Tr.Position = new(position, Tr.Position.Z);
        textBox.SetCursorBlink(isTweenCursor);
        textBox.SetTouchEnable(true);
        return true;
    }

    protected override void OnCleanup()
    {
        // The box may next be used outside a dialog, where nothing makes it interactive again.
        if (Tr) IsInteractable = true;
        base.OnCleanup();
    }

    [Handler("DialogCanvas/Touch")]
    void Handler(InputAssistant.PointerDown msg)
    {
        if (IsFocused && IsOpened) Cancel(DialogCancelType.Cancel);
    }
}
