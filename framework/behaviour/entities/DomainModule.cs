namespace Quorin;

/// <summary>Runs a domain as a module: updates its pulser in every frame and cleans the domain up at the end.</summary>
public class DomainModule<T> : Module where T : Domain
{
    public T? Domain { get; set; }

    public override void OnRegistered()
    {
        if (Domain == null) EngineConsole.Error("DomainModule.OnRegistered(): No domain setuped: " + typeof(T).FullName);
    }

    public override void OnUnregistering() => Domain?.Cleanup();

    public override void Update() => Domain?.Pulser?.Update();
}
