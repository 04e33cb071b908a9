namespace Quorin;

/// <summary>The game's recipe for its start. <see cref="InitialExecution"/> calls the steps in this order, the last at quit.</summary>
public interface IBootstrap
{
    void BeginHook();

    /// <summary>Brings the framework itself to life.</summary>
    void InitializeSystem();

    /// <summary>Configuration, log outputs, frame rate.</summary>
    void InitializeEnvironment();

    /// <summary>May ask for more kinds of classes and name more assemblies to search.</summary>
    void InitializeAssemblyCatalog(AssemblyCatalog catalog, HashSet<string> assemblyNames);
    void InitializeSerializer(MessageSerializer serializer);
    void InitializeWatcher();
    void InitializeModule();

    /// <summary>At quit, before modules are unregistered.</summary>
    void EndHook();
}
