using System.Collections;

namespace Varnok;

/// <summary>
/// Blocks all input while something happens, and shows as much of that as the caller wants. Blocks aren't counted: a single <see
/// cref="Allow"/> ends all of them.
/// </summary>
public partial class InputBlockModule : Module
{
    /// <summary>The seconds after which a wait is shown. Most answers come sooner, and the screen would only blink.</summary>
    const float UNSEEN_DURATION = 0.3f;

    static InputBlockModule? instance;

    readonly Blocked blockedMsg = new();
    readonly Allowed allowedMsg = new();
    readonly ButtonClicked buttonClickedMsg = new();

    [SceneObject("UIRoot/InputBlockCanvas")] readonly CanvasGroup canvasGroup = null!;
    [SceneObject("UIRoot/InputBlockCanvas/RaycastTarget")] readonly RectTransform raycastTarget = null!;
    [SceneObject("UIRoot/InputBlockCanvas/Background")] readonly Image background = null!;
    [SceneObject("UIRoot/InputBlockCanvas/WaitingIcons")] readonly RectTransform waitingIconsTr = null!;
    [SceneObject("UIRoot/InputBlockCanvas/MessageText")] readonly Text messageText = null!;
    [SceneObject("UIRoot/InputBlockCanvas/Button")] readonly RectTransform buttonTr = null!;
    [SceneObject("UIRoot/InputBlockCanvas/Button/Text")] readonly Text buttonText = null!;

    readonly List<Image> waitingIcons = [];
    [Managed] Chore? signChore;
    bool visible = true, hasLabel;

    [Flags]
    public enum Style
    {
        None = 0,

        /// <summary>Darkens the screen.</summary>
        Background = 1,

        /// <summary>Shows moving icons, which tell the player to wait.</summary>
        Waiting = 2,
    }

    public class Blocked : MessageBase;
    public class Allowed : MessageBase;
    public class ButtonClicked : MessageBase;

    public bool IsBlocked { get; private set; }
    public string Message { get; private set; } = "";

    /// <summary>Whether a block is visible. Otherwise touches are blocked, but nothing is drawn.</summary>
    public bool Visible
    {
        get => visible;
        set
        {
            if (value == visible) return;
            visible = value;
            canvasGroup.Alpha = value ? 1 : 0;
        }
    }

    public static void Block(string? message, Style style, bool applyInstantly) => Block(message, null, style, applyInstantly);

    /// <param name="button">The label of a button to end the waiting, which sends <see cref="ButtonClicked"/>; null for no button.</param>
    public static void Block(string? message, string? button, Style style, bool applyInstantly)
    {
        EngineConsole.Info("Block");
        instance?.DoBlock(message ?? "", button ?? "", style, applyInstantly);
    }

    /// <summary>
    /// Blocks input at once for everything that waits for a server or another program. The screen darkens, and icons, message and button show,
    /// only when that takes long.
    /// </summary>
    public static void BlockWaiting(string? message = null, string? button = null)
    {
        if (instance is { IsSeen: false }) instance.BlockUnseen(message, button);
        else ShowWaiting(message, button);
    }

    public static void Allow(bool applyInstantly)
    {
        EngineConsole.Info("Allow");
        instance?.DoAllow(applyInstantly);
    }

    public override void OnRegistered()
    {
        canvasGroup.Node.SetActive(true);
        Visible = true;
        ReadPlaces();
        raycastTarget.SetActive(false);
        background.Node.SetActive(false);
        waitingIconsTr.SetActive(false);
        messageText.Node.SetActive(false);
        buttonTr.SetActive(false);
        for (var i = 0; i < waitingIconsTr.ChildCount; i++)
            if (waitingIconsTr.GetChild(i).GetComponent<Image>() is { } icon)
                waitingIcons.Add(icon);
        CreateChores();
        instance = this;
    }

    public override void OnUnregistering()
    {
        RestorePlaces();
        canvasGroup.Node.SetActive(false);
        hasMessage = false;
        Message = "";
        waitingIcons.Clear();
        if (instance == this) instance = null;
    }

    static void ShowWaiting(string? message, string? button) => Block(message, button, Style.Background | Style.Waiting, applyInstantly: false);

    void BlockUnseen(string? message, string? button)
    {
        Block(null, Style.None, applyInstantly: false);
        signChore = Chore.Execute(ShowLongWait());

        IEnumerator ShowLongWait()
        {
            yield return WaitFor.Seconds(UNSEEN_DURATION);
            yield return Exitable.Action(() => ShowWaiting(message, button));
        }
    }

    void DoBlock(string message, string button, Style style, bool applyInstantly)
    {
        signChore.SafeCancel();
        AddLabel();
        canvasGroup.Node.SetActive(true);
        raycastTarget.SetActive(true);
        buttonTr.SetActive(button.Length > 0);
        if (button.Length > 0) TextExForLocalize.SetText(buttonText, button);
        SetBackground((style & Style.Background) != 0);
        SetIndicator((style & Style.Waiting) != 0, message.Length > 0, applyInstantly);
        SetMessage(message);
        IsBlocked = true;
        blockedMsg.Dispatch();
    }

    void DoAllow(bool applyInstantly)
    {
        if (!IsBlocked) return;
        signChore.SafeCancel();
        raycastTarget.SetActive(false);
        buttonTr.SetActive(false);
        SetBackground(false);
        SetIndicator(false, hasMessage, applyInstantly);
        SetMessage("");
        IsBlocked = false;
        allowedMsg.Dispatch();
    }

    /// <summary>Adds the default message. This can't happen at registration, because the texts are loaded later.</summary>
    void AddLabel()
    {
        if (hasLabel) return;
        hasLabel = true;
        var label = messageText.Node.GetOrAddComponent<UILocalize>();
        label.TargetText = messageText;
        label.TextId = "desc_requestDelayed";
    }

    [Handler("InputBlockCanvas/Button")]
    void Handler(InputAssistant.Clicked msg) => buttonClickedMsg.Dispatch();
}
