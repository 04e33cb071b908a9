namespace Varnok;

/// <summary>Lets the text beside it tell the player's language.</summary>
public class CurrentLanguageName : EngineComponent
{
    protected override void OnEnable()
    {
        base.OnEnable();
        Refresh();
    }

    [Handler]
    void Handler(I18N.LanguageChanged msg)
    {
        if (Node.ActiveInHierarchy) Refresh();
    }

    void Refresh() => TextExForLocalize.SetLocalizedText(GetComponent<Text>()!, "label_language_" + I18N.Code);
}
