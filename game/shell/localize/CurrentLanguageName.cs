namespace Varnok;

/// <summary>Shows the name of the player's language on the text of the same node.</summary>
public class CurrentLanguageName : LocalizedComponent
{
    protected override void Refresh() => TextExForLocalize.SetLocalizedText(GetComponent<Text>()!, "label_language_" + I18N.Code);
}
