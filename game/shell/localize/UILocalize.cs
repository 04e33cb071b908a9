namespace Varnok;

/// <summary>Shows a text from the table in the player's language, by default on the text of the same node.</summary>
public class UILocalize : LocalizedComponent
{
    public Text? TargetText;
    public string TextId = "";

    public void SetText(string strKey)
    {
        TextId = strKey;
        Refresh();
    }

    protected override void Refresh()
    {
        TargetText ??= GetComponent<Text>();
        if (TargetText == null) LogSystem.Info("UILocalize: TargetLabel is not set. " + Transform.GetFullName());
        else if (TextId.Length == 0) LogSystem.Info("UILocalize: Id is not set. " + Transform.GetFullName());
        else TextExForLocalize.SetLocalizedText(TargetText, TextId);
    }
}
