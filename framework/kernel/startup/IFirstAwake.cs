namespace Quorin;

/// <summary>A component of the first scene that gets ready before the game's modules, lowest priority first.</summary>
public interface IFirstAwake
{
    int FirstAwakePriority { get; }
    void FirstAwake();
}
