namespace Varnok;

/// <summary>The base of components that show something in the player's language and update it when the language changes.</summary>
public abstract class LocalizedComponent : EngineComponent
{
    protected abstract void Refresh();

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
}
