/*
 * Setup marks the button of the current language, and a click on a language button leads through
 * Choose, which stores the code and confirms the dialog. The table of buttons serves only the
 * marks, while clicks have their own handlers. A new language therefore needs an entry in the
 * table, a handler and a button in the template with the same name.
 */
namespace Varnok;

/// <summary>
/// Lets the player choose a language and saves it. After it is confirmed, the caller must switch the game to <see
/// cref="BasicStorage.GetLangCode"/>.
/// </summary>
public class LanguageDialog : Dialog
{
    static readonly (LangCode Code, string Button)[] buttons =
    [
        (LangCode.KO, "KoBtn"), (LangCode.EN, "EnBtn"), (LangCode.ZH_CN, "ZhCnBtn"), (LangCode.ZH_TW, "ZhTwBtn"),
        (LangCode.DE, "DeBtn"), (LangCode.FR, "FrBtn"), (LangCode.ES, "EsBtn"),
    ];

    public override string TemplateName => "UI/LanguageDialog";

    public static LanguageDialog Show(DialogOptions options)
    {
        var dialog = new LanguageDialog { Options = options };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var current = BasicStorage.GetLangCode();
        // Each mark is set on or off, so a mark left on in the template is cleared. With EN as the
        // current language, only EnBtn/Selected is shown.
        foreach (var (code, button) in buttons) Tr.SetChildActiveByPath(button + "/Selected", code == current);
        return true;
    }

    [Handler("./KoBtn")] void Handler_KoBtn(InputAssistant.Clicked msg) => Choose(LangCode.KO);
    [Handler("./EnBtn")] void Handler_EnBtn(InputAssistant.Clicked msg) => Choose(LangCode.EN);
    [Handler("./ZhCnBtn")] void Handler_ZhCnBtn(InputAssistant.Clicked msg) => Choose(LangCode.ZH_CN);
    [Handler("./ZhTwBtn")] void Handler_ZhTwBtn(InputAssistant.Clicked msg) => Choose(LangCode.ZH_TW);
    [Handler("./DeBtn")] void Handler_DeBtn(InputAssistant.Clicked msg) => Choose(LangCode.DE);
    [Handler("./FrBtn")] void Handler_FrBtn(InputAssistant.Clicked msg) => Choose(LangCode.FR);
    [Handler("./EsBtn")] void Handler_EsBtn(InputAssistant.Clicked msg) => Choose(LangCode.ES);

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg) => CancelByButton(DialogCancelType.Cancel);

    void Choose(LangCode code)
    {
        // Choosing the language that is already stored does nothing, and the dialog stays open.
        // The stored text is compared here, not the result of GetLangCode that decides the mark.
        if (BasicStorage.LangCode == code.ToString()) return;
        BasicStorage.LangCode = code.ToString();
        // Saving comes before confirming, so that whoever reacts to the answer finds the new
        // language already stored.
        StorageModule.Save<BasicStorage>();
        ConfirmByButton(DialogConfirmType.Ok);
    }
}
