namespace Quorin;

/// <summary>The steps of a game's start. <see cref="InitialExecution"/> calls them in this order, the last one when it quits.</summary>
public interface IBootstrap
{
    void BeginHook();

    /// <summary>Starts the framework itself.</summary>
    void InitializeSystem();

    /// <summary>Sets up the configuration, the log outputs and the frame rate.</summary>
    void InitializeEnvironment();

    /// <summary>Adds further base classes to look for and further assemblies to search.</summary>
    void InitializeAssemblyCatalog(AssemblyCatalog catalog, HashSet<string> assemblyNames);
    void InitializeSerializer(MessageSerializer serializer);
    void InitializeWatcher();
    void InitializeModule();

    /// <summary>Called when the game quits, before modules are unregistered.</summary>
    void EndHook();
}
