namespace Quorin;

/// <summary>What a loop offers to its requirement manager only: unregistering the modules that it created itself.</summary>
public interface ICordInnerAPI
{
    bool UnregisterModule(IModule module);
}
