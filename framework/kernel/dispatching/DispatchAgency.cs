namespace Quorin;

/// <summary>
/// A directory of objects that get notifications by address instead of through a dispatcher: by id, by name, or as themselves.
/// Belongs to its owner and one thread.
/// </summary>
public sealed class DispatchAgency
{
    readonly Dictionary<IdKey, DispatchAgent> idToAgent = [];
    readonly Dictionary<object, DispatchAgent> rawToAgent = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, DispatchAgent> nameToAgent = [];
    readonly IdKeyGenerator keyGen = new(0);

    public int Count => idToAgent.Count;

    public static DispatcherRegistry.ClassInfo GetClassInfo(Type t) => DispatcherRegistry.GetClassInfo(t);

    /// <summary>Forgets all agents; whoever still holds one can go on using it.</summary>
    public void Cleanup()
    {
        nameToAgent.Clear();
        rawToAgent.Clear();
        idToAgent.Clear();
    }

    /// <summary>None when the name or the object is there already.</summary>
    public IDispatchAgent? Register(object obj, string? name = null)
    {
        var refusal = !name.IsNullOrEmpty() && nameToAgent.ContainsKey(name) ? "Name already registered: " + name
            : rawToAgent.ContainsKey(obj) ? "Already registered object: " + obj.GetType()
            : null;
        if (refusal != null)
        {
            EngineConsole.Error("DispatchAgency.Register(): " + refusal);
            return null;
        }
        var agent = new DispatchAgent(obj, keyGen.Generate(), name);
        idToAgent.Add(agent.Id, agent);
        rawToAgent.Add(obj, agent);
        if (!name.IsNullOrEmpty()) nameToAgent.Add(name, agent);
        return agent;
    }

    public bool Unregister(IDispatchAgent agent)
    {
        if (!agent.IsValid) return Refuse("Invalid agent.");
        if (agent is not DispatchAgent own) return Refuse("Unknown agent type: " + agent.GetType());
        // An agent of another agency may well have the id or the name of one here.
        if (Find(own.Id) != own) return Refuse("Not registered: " + own.Raw!.GetType());
        if (!own.Name.IsNullOrEmpty()) nameToAgent.Remove(own.Name);
        idToAgent.Remove(own.Id);
        rawToAgent.Remove(own.Raw!);
        own.Dispose();
        return true;
    }

    public IDispatchAgent? Find(IdKey id) => idToAgent.GetValueOrDefault(id);
    public IDispatchAgent? Find(object raw) => rawToAgent.GetValueOrDefault(raw);
    public IDispatchAgent? Find(string name) => nameToAgent.GetValueOrDefault(name);

    public bool DispatchTo(IdKey id, MessageBase msg, object? filter = null) => Find(id)?.Dispatch(msg, filter) ?? false;
    public bool DispatchTo(object raw, MessageBase msg, object? filter = null) => Find(raw)?.Dispatch(msg, filter) ?? false;
    public bool DispatchTo(string name, MessageBase msg, object? filter = null) => Find(name)?.Dispatch(msg, filter) ?? false;

    static bool Refuse(string reason)
    {
        EngineConsole.Error("DispatchAgency.Unregister(): " + reason);
        return false;
    }
}
