namespace Quorin;

/// <summary>Lets only the requirement manager unregister the modules that it has created itself.</summary>
public interface ICordInnerAPI
{
    bool UnregisterModule(IModule module);
}
