namespace Quorin;

/// <summary>A component of the first scene that is called before the game's modules are registered, lowest priority first.</summary>
public interface IFirstAwake
{
    int FirstAwakePriority { get; }
    void FirstAwake();
}
