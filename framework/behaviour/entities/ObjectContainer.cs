using System.Collections;

namespace Quorin;

/// <summary>
/// A set of objects in the order of addition, which may change while it is enumerated. An object can be removed at once, or only marked as
/// removed, so that an enumeration that stands on it can go on; <see cref="RemoveAllMarked"/> then removes all marked ones.
/// </summary>
public class ObjectContainer : IEnumerable
{
    readonly Dictionary<object, LinkedListNode<Item>> objToNode = [];
    readonly PooledLinkedList<Item> ll = new();
    int version;

    /// <summary>The object that the pass stands on; null before the first.</summary>
    LinkedListNode<Item>? passed;

    public ObjectContainer() { }

    public ObjectContainer(IEnumerable objects)
    {
        foreach (var obj in objects) Add(obj);
    }

    /// <summary>The number of objects, not counting those marked as removed.</summary>
    public int Count => objToNode.Count;

    public int MarkedCount { get; private set; }

    /// <summary>How many objects fit in before memory is allocated, including those that are in it now.</summary>
    public int Capacity
    {
        get => ll.Capacity;
        set => ll.Capacity = value;
    }

    /// <summary>A note for the container's user that a live enumeration is going on. The container itself ignores it.</summary>
    public bool IsLiveIterating { get; set; }

    /// <summary>The first object, even if it is marked as removed.</summary>
    public object FirstValue => ll.FirstValue.Obj;
    public object LastValue => ll.LastValue.Obj;
    public object? FirstValueOrDefault => ll.First?.Value.Obj;
    public object? LastValueOrDefault => ll.Last?.Value.Obj;

    /// <summary>Adds an object; false when it is in the container already.</summary>
    public bool Add(object obj)
    {
        if (objToNode.ContainsKey(obj)) return false;
        objToNode.Add(obj, ll.AddLast(new Item(obj, false)));
        version++;
        return true;
    }

    /// <summary>Marks an object as removed. An enumeration that stands on it can go on.</summary>
    public bool Remove(object obj)
    {
        if (!objToNode.Remove(obj, out var node)) return false;
        Mark(node);
        version++;
        return true;
    }

    /// <summary>Removes an object at once. A live enumeration that stands on it ends there.</summary>
    public bool RemoveNow(object obj)
    {
        if (!objToNode.Remove(obj, out var node)) return false;
        Unlink(node);
        version++;
        return true;
    }

    public void RemoveAllMarked()
    {
        if (MarkedCount == 0) return;
        for (var node = ll.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.IsRemoved) Unlink(node);
            node = next;
        }
        version++;
        MarkedCount = 0;
    }

    public bool Contains(object obj) => objToNode.ContainsKey(obj);

    /// <summary>Marks all objects as removed.</summary>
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
        passed = null;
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

    /// <summary>Replaces the content of the list by the objects that are not marked as removed.</summary>
    public void GetSnapshotList(IList list)
    {
        list.Clear();
        foreach (var item in ll)
            if (!item.IsRemoved)
                list.Add(item.Obj);
    }

    /// <summary>Enumerates the objects, but throws as soon as the container changes.</summary>
    public Enumerator<object> GetEnumerator() => new(this, true);

    /// <summary>Enumerates the objects even while the container changes; objects added meanwhile are included.</summary>
    public LiveEnumerable<object> LiveEnumeration() => new(this);

    /// <summary>
    /// Goes on to the next object of the container's only pass; null at the end, after which the next pass begins. Unlike an enumeration, a
    /// pass reaches every object, even when the one that it stands on is removed at once.
    /// </summary>
    public object? NextInPass()
    {
        do passed = passed == null ? ll.First : passed.Next;
        while (passed is { Value.IsRemoved: true });
        return passed?.Value.Obj;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    /// <summary>Takes out a node. A pass that stands on it steps back, so that it goes on with the one behind.</summary>
    void Unlink(LinkedListNode<Item> node)
    {
        if (node == passed) passed = node.Previous;
        ll.Remove(node);
    }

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

    /// <summary>Enumerates the objects of a container; none when the container is null.</summary>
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

/// <summary>An <see cref="ObjectContainer"/> for objects of one type.</summary>
public class ObjectContainer<T> : ObjectContainer, IEnumerable<T> where T : class
{
    static readonly ObjectContainer<T> EMPTY_CONTAINER = new();

    public ObjectContainer() { }

    public ObjectContainer(IEnumerable<T> objects) : base(objects) { }

    public new T FirstValue => (T)base.FirstValue;
    public new T LastValue => (T)base.LastValue;
    public new T? FirstValueOrDefault => base.FirstValueOrDefault as T;
    public new T? LastValueOrDefault => base.LastValueOrDefault as T;

    /// <summary>An empty container shared by everybody: never add anything to it.</summary>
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
    public new T? NextInPass() => base.NextInPass() as T;

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();
}
