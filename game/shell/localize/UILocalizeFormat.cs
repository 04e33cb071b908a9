namespace Varnok;

/// <summary>Shows several texts from the table in one line, with a format such as "{0} / {1}".</summary>
public class UILocalizeFormat : LocalizedComponent
{
    public Text? TargetText;
    public string TextFormat = "";
    public string[] TextIds = [];

    protected override void Refresh()
    {
        TargetText ??= GetComponent<Text>();
        if (TargetText == null) LogSystem.Info("UILocalize: TargetLabel is not set. " + Transform.GetFullName());
        else if (TextIds.Length == 0) LogSystem.Info("UILocalize: Id is not set. " + Transform.GetFullName());
        else TextExForLocalize.SetFormatText(TargetText, TextFormat, Array.ConvertAll(TextIds, I18N.GetText));
    }
}
