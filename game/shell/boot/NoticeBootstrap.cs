using System.Collections;

namespace Varnok;

/// <summary>
/// The whole program of the scene "Notice": tells why the game does not start, and ends. Whoever starts the game by its icon sees no
/// console.
/// </summary>
public class NoticeBootstrap : Bootstrap
{
    /// <summary>What the scene tells.</summary>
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
