using System.Collections;

namespace Varnok;

/// <summary>
/// Starts a program that only says why the game can't start, and then ends. Players who start the game by its icon wouldn't see a
/// message in the console.
/// </summary>
public class NoticeBootstrap : Bootstrap
{
    /// <summary>The id of the text to show.</summary>
    public static string TextId { get; set; } = "";

    public override void InitializeModule()
    {
        if (!GameDB.Initialize()) throw new InvalidDataException("The texts cannot be read");
        I18N.ChangeLanguage(I18N.GetSystemLangCode());
        VarnokModuleGroup.Initialize();
        VarnokModuleGroup.Service.Add(new DialogModule(), ModulePriority.Default);
        Chore.Execute(Tell);
    }

    static IEnumerator Tell()
    {
        yield return BasicDialog.Wait(I18N.GetText("dialog_notice"), I18N.GetText(TextId), I18N.GetText("btn_ok"), DialogOptions.AutoClose | DialogOptions.NoBackground);
        Application.Quit();
    }
}
