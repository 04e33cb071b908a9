namespace Engine;

/// <summary>Plays the states of a controller. Activating the node restarts the default state.</summary>
public sealed class Animator : ScriptComponent
{
    public AnimatorController? Controller { get; set; }
    public float Speed { get; set; } = 1;
    public int LayerCount => throw new NotImplementedException();

    public static int Hash(string name) => throw new NotImplementedException();
    public void Play(string state, int layer = 0, float normalizedTime = 0) => Play(Hash(state), layer, normalizedTime);
    public void Play(int stateHash, int layer = 0, float normalizedTime = 0) => throw new NotImplementedException();

    /// <summary>With 0 the state holds at once.</summary>
    public void Update(float seconds) => throw new NotImplementedException();
    public StateInfo GetState(int layer = 0) => throw new NotImplementedException();
    public T? GetBehaviour<T>() where T : StateBehaviour => throw new NotImplementedException();
}
