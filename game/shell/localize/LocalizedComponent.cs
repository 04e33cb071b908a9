namespace Varnok;

/// <summary>Shows something in the player's language, and anew when that changes.</summary>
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
