namespace Quorin;

/// <summary>Numbers objects in the order in which they are first asked for, and keeps them alive until they are taken out. Any thread.</summary>
public class ObjectIdMap
{
    readonly Lock lockObj = new();
    readonly Dictionary<object, long> objectToId = [];
    long idSeq;

    public int Count
    {
        get
        {
            lock (lockObj) return objectToId.Count;
        }
    }

    public long Register(object obj)
    {
        lock (lockObj)
        {
            if (!objectToId.TryGetValue(obj, out var id)) objectToId.Add(obj, id = ++idSeq);
            return id;
        }
    }

    public long InquireId(object obj) => Register(obj);

    /// <summary>"#12"</summary>
    public string InquireStringId(object obj) => $"#{Register(obj)}";

    public void Unregister(object obj)
    {
        lock (lockObj) objectToId.Remove(obj);
    }

    /// <summary>The numbers begin anew.</summary>
    public void Clear()
    {
        lock (lockObj)
        {
            objectToId.Clear();
            idSeq = 0;
        }
    }
}
