namespace Quorin;

/// <summary>
/// A directory of objects to which notifications can be sent directly, by id, by name or by the object itself, without a dispatcher. Only
/// for one thread.
/// </summary>
public sealed class DispatchAgency
{
    readonly Dictionary<IdKey, DispatchAgent> idToAgent = [];
    readonly Dictionary<object, DispatchAgent> rawToAgent = new(ReferenceEqualityComparer.Instance);
    readonly Dictionary<string, DispatchAgent> nameToAgent = [];
    readonly IdKeyGenerator keyGen = new(0);

    public int Count => idToAgent.Count;

    public static DispatcherRegistry.ClassInfo GetClassInfo(Type t) => DispatcherRegistry.GetClassInfo(t);

    /// <summary>Forgets all agents. Those that somebody still holds go on working.</summary>
    public void Cleanup()
    {
        nameToAgent.Clear();
        rawToAgent.Clear();
        idToAgent.Clear();
    }

    /// <summary>Registers an object; null when the object or the name is already registered.</summary>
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
        // Compare the agents: one from another agency may have the same id or name as one of these.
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
