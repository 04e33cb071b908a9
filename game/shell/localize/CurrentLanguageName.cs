namespace Varnok;

/// <summary>Lets the text beside it tell the player's language.</summary>
public class CurrentLanguageName : LocalizedComponent
{
    protected override void Refresh() => TextExForLocalize.SetLocalizedText(GetComponent<Text>()!, "label_language_" + I18N.Code);
}
