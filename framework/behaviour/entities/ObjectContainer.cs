using System.Collections;

namespace Quorin;

/// <summary>
/// Distinct objects in order of addition, which may be walked while they come and go. A removed object leaves at once or is
/// only marked, so that a walk that stands on it goes on; <see cref="RemoveAllMarked"/> then sweeps it out.
/// </summary>
public class ObjectContainer : IEnumerable
{
    readonly Dictionary<object, LinkedListNode<Item>> objToNode = [];
    readonly PooledLinkedList<Item> ll = new();
    int version;

    public ObjectContainer() { }

    public ObjectContainer(IEnumerable objects)
    {
        foreach (var obj in objects) Add(obj);
    }

    /// <summary>Without marked ones.</summary>
    public int Count => objToNode.Count;

    public int MarkedCount { get; private set; }

    /// <summary>Room for objects, those that are held included.</summary>
    public int Capacity
    {
        get => ll.Capacity;
        set => ll.Capacity = value;
    }

    /// <summary>For the user of the container, who may note here that a live walk is under way.</summary>
    public bool IsLiveIterating { get; set; }

    /// <summary>Of the first node, which may be marked.</summary>
    public object FirstValue => ll.FirstValue.Obj;
    public object LastValue => ll.LastValue.Obj;
    public object? FirstValueOrDefault => ll.First?.Value.Obj;
    public object? LastValueOrDefault => ll.Last?.Value.Obj;

    /// <summary>False when the object is held already.</summary>
    public bool Add(object obj)
    {
        if (objToNode.ContainsKey(obj)) return false;
        objToNode.Add(obj, ll.AddLast(new Item(obj, false)));
        version++;
        return true;
    }

    /// <summary>Only marks the object; a walk may stand on it.</summary>
    public bool Remove(object obj)
    {
        if (!objToNode.Remove(obj, out var node)) return false;
        Mark(node);
        version++;
        return true;
    }

    /// <summary>A live walk that stands on the object ends there.</summary>
    public bool RemoveNow(object obj)
    {
        if (!objToNode.Remove(obj, out var node)) return false;
        ll.Remove(node);
        version++;
        return true;
    }

    public void RemoveAllMarked()
    {
        if (MarkedCount == 0) return;
        for (var node = ll.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.IsRemoved) ll.Remove(node);
            node = next;
        }
        version++;
        MarkedCount = 0;
    }

    public bool Contains(object obj) => objToNode.ContainsKey(obj);

    /// <summary>Marks everything.</summary>
    public void Clear()
    {
        if (Count == 0) return;
        foreach (var node in objToNode.Values) Mark(node);
        objToNode.Clear();
        version++;
    }

    public void ClearNow()
    {
        if (ll.Count == 0) return;
        objToNode.Clear();
        ll.Clear();
        version++;
        MarkedCount = 0;
    }

    public object ElementAt(int index) => ElementAtOrDefault(index) ?? throw new ArgumentOutOfRangeException(nameof(index));

    public object? ElementAtOrDefault(int index)
    {
        foreach (var item in ll)
            if (!item.IsRemoved && index-- <= 0)
                return item.Obj;
        return null;
    }

    public List<object> GetSnapshotList()
    {
        var list = new List<object>(Count);
        GetSnapshotList(list);
        return list;
    }

    /// <summary>Replaces what the list held.</summary>
    public void GetSnapshotList(IList list)
    {
        list.Clear();
        foreach (var item in ll)
            if (!item.IsRemoved)
                list.Add(item.Obj);
    }

    /// <summary>Fails as soon as the container has changed.</summary>
    public Enumerator<object> GetEnumerator() => new(this, true);

    /// <summary>Goes on while the container changes; what is added is still visited.</summary>
    public LiveEnumerable<object> LiveEnumeration() => new(this);

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void Mark(LinkedListNode<Item> node)
    {
        node.Value = node.Value with { IsRemoved = true };
        MarkedCount++;
    }

    readonly record struct Item(object Obj, bool IsRemoved);

    public readonly struct LiveEnumerable<T>(ObjectContainer? container) : IEnumerable<T> where T : class
    {
        public Enumerator<T> GetEnumerator() => new(container, false);

        IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
    }

    /// <summary>Without a container it visits nothing.</summary>
    public struct Enumerator<T>(ObjectContainer? container, bool doVersionCheck) : IEnumerator<T> where T : class
    {
        readonly int version = container?.version ?? 0;
        LinkedListNode<Item>? curNode;
        bool isIterating;

        public readonly T Current => (curNode!.Value.Obj as T)!;
        readonly object IEnumerator.Current => curNode!.Value.Obj;

        public static Enumerator<T> EmptyEnumerator() => default;

        public bool MoveNext()
        {
            if (container == null) return false;
            CheckVersion();
            curNode = isIterating ? curNode?.Next : container.ll.First;
            isIterating = true;
            while (curNode is { Value.IsRemoved: true }) curNode = curNode.Next;
            return curNode != null;
        }

        public void Reset()
        {
            CheckVersion();
            curNode = null;
            isIterating = false;
        }

        public void Dispose() => Reset();

        readonly void CheckVersion()
        {
            if (doVersionCheck && container != null && container.version != version) throw new InvalidOperationException("container modified");
        }
    }
}

/// <summary>An <see cref="ObjectContainer"/> of one type.</summary>
public class ObjectContainer<T> : ObjectContainer, IEnumerable<T> where T : class
{
    static readonly ObjectContainer<T> EMPTY_CONTAINER = new();

    public ObjectContainer() { }

    public ObjectContainer(IEnumerable<T> objects) : base(objects) { }

    public new T FirstValue => (T)base.FirstValue;
    public new T LastValue => (T)base.LastValue;
    public new T? FirstValueOrDefault => base.FirstValueOrDefault as T;
    public new T? LastValueOrDefault => base.LastValueOrDefault as T;

    /// <summary>Shared by all who have nothing to show; nothing may be added to it.</summary>
    public static ObjectContainer<T> EmptyContainer() => EMPTY_CONTAINER;

    public new T ElementAt(int index) => (T)base.ElementAt(index);
    public new T? ElementAtOrDefault(int index) => base.ElementAtOrDefault(index) as T;

    public new List<T> GetSnapshotList()
    {
        var list = new List<T>(Count);
        GetSnapshotList(list);
        return list;
    }

    public new Enumerator<T> GetEnumerator() => new(this, true);
    public new LiveEnumerable<T> LiveEnumeration() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
}
