namespace Quorin;

/// <summary>Numbers objects when first asked for them, and keeps them alive until they are unregistered. Any thread may use it.</summary>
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

    /// <summary>The object's number as a text, such as "#12".</summary>
    public string InquireStringId(object obj) => $"#{Register(obj)}";

    public void Unregister(object obj)
    {
        lock (lockObj) objectToId.Remove(obj);
    }

    /// <summary>Forgets all objects. New numbers begin at 1 again.</summary>
    public void Clear()
    {
        lock (lockObj)
        {
            objectToId.Clear();
            idSeq = 0;
        }
    }
}
