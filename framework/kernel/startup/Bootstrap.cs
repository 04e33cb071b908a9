/*
 * Gives the start steps default bodies, several of them empty. InitializeSystem runs the
 * platform's code before GameSystem starts, and InitializeSerializer feeds the serializer from the
 * assembly catalog, which must be parsed by then.
 */
namespace Quorin;

/// <summary>The usual steps of a start; a game overrides those that it needs otherwise.</summary>
public abstract class Bootstrap : IBootstrap
{
    public virtual void BeginHook() { }

    public virtual void EndHook() { }

    public virtual void InitializeSystem()
    {
        Platform.Initialize();
        GameSystem.Initialize();
    }

    public virtual void InitializeEnvironment() { }

    public virtual void InitializeAssemblyCatalog(AssemblyCatalog catalog, HashSet<string> assemblyNames) { }

    public virtual void InitializeSerializer(MessageSerializer serializer)
    {
        // Find returns null for a key that was never added, hence the empty fallback.
        foreach (var routine in GameSystem.AssemblyCatalog.Find<ITagSerializeRoutine>() ?? []) serializer.Parse(routine);
    }

    public virtual void InitializeWatcher() => GameSystem.Watcher.RegisterDevVariableGroups();

    public virtual void InitializeModule() { }
}
