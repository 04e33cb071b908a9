namespace Quorin;

/// <summary>A long-lived service of the game. Most derive from <see cref="Module"/>.</summary>
public interface IModule
{
    void OnRegistered();
    void OnUnregistering();
    void Update();
    void FixedUpdate();
    void LastUpdate();
}
