namespace Varnok;

// The part of the transitions that shows texts and pictures on the covered screen.
public partial class TransitionModule
{
    [SceneObject("UIRoot/TransitionCanvas/NoticeText")] readonly Text noticeText = null!;
    [SceneObject("UIRoot/TransitionCanvas/IllustrationBoard")] readonly RectTransform illustrationBoardTr = null!;
    [SceneObject("UIRoot/TransitionCanvas/IllustrationBoard/IllustrationNotice")] readonly RectTransform illustrationNoticeTr = null!;

    public static bool ShowNotice(string content) => Run(module => module.SetNoticeText(content, true));
    public static bool HideNotice() => Run(module => module.SetNoticeText("", false));

    /// <summary>Returns the node to which callers add their pictures; null when transitions aren't available.</summary>
    public static RectTransform? GetIllustrationBoard() => GameSystem.FindModule<TransitionModule>()?.illustrationBoardTr;

    /// <summary>Shows the text that asks for a tap, above all pictures.</summary>
    public static bool ShowIllustrationNotice() => Run(module =>
    {
        module.illustrationNoticeTr.SiblingIndex = module.illustrationBoardTr.ChildCount - 1;
        module.illustrationNoticeTr.SetActive(true);
    });

    public static bool HideIllustrationNotice() => Run(module => module.illustrationNoticeTr.SetActive(false));

    public void SetNoticeText(string content, bool visibleStatus)
    {
        TextExForLocalize.SetText(noticeText, content);
        noticeText.Node.SetActive(visibleStatus);
    }

    void ClearAdditionalContents()
    {
        if (noticeText.Node.ActiveSelf) SetNoticeText("", false);
        if (!illustrationBoardTr.Node.ActiveSelf) return;
        for (var i = illustrationBoardTr.ChildCount - 1; i >= 0; i--)
            if (illustrationBoardTr.GetChild(i) is { } child && child != illustrationNoticeTr)
                SceneNodeEx.Destroy(child.Node);
        illustrationNoticeTr.SetActive(false);
        illustrationBoardTr.SetActive(false);
    }

    [Handler("TransitionCanvas/Foreground")]
    void Handler(InputAssistant.PointerClicked msg) => new ForegroundClicked().Dispatch();
}
