using System.Collections;

namespace Quorin;

/// <summary>
/// A linked list that allows removing elements while it is enumerated: they are skipped at once, and unlinked when the last enumeration
/// ends. An enumerator that stops early must be disposed, as <c>foreach</c> does.
/// </summary>
public class FlexList<T> : IEnumerable<T>
{
    readonly LinkedList<Item> list = new();
    int markedCount;
    int iterationCount;

    public FlexList() { }

    public FlexList(IEnumerable<T> sequence)
    {
        foreach (var value in sequence)
            AddLast(value);
    }

    public int Count => list.Count - markedCount;

    /// <summary>The number of elements, including removed ones that are not unlinked yet.</summary>
    public int RawCount => list.Count;

    public bool IsIterating => iterationCount > 0;

    public LinkedListNode<Item>? First => list.First;

    public LinkedListNode<Item>? Last => list.Last;

    public T FirstValue => list.First!.Value.Value;

    public T LastValue => list.Last!.Value.Value;

    public LinkedListNode<Item> AddFirst(T value) => list.AddFirst(new Item(value, false));

    public LinkedListNode<Item> AddLast(T value) => list.AddLast(new Item(value, false));

    public LinkedListNode<Item> AddAfter(LinkedListNode<Item> node, T value) => list.AddAfter(node, new Item(value, false));

    public LinkedListNode<Item> AddBefore(LinkedListNode<Item> node, T value) => list.AddBefore(node, new Item(value, false));

    public LinkedListNode<Item>? FindFirst(T value) => list.Find(new Item(value, false));

    public LinkedListNode<Item>? FindLast(T value) => list.FindLast(new Item(value, false));

    public bool Contains(T value) => FindFirst(value) != null;

    public void Remove(LinkedListNode<Item> node)
    {
        if (!IsIterating)
        {
            list.Remove(node);
            return;
        }
        if (node.Value.IsRemoved)
            return;
        node.Value = node.Value with { IsRemoved = true };
        markedCount++;
    }

    public void RemoveFirst() => Remove(list.First ?? throw new InvalidOperationException("The list is empty"));

    public void RemoveLast() => Remove(list.Last ?? throw new InvalidOperationException("The list is empty"));

    /// <summary>Removes everything at once; enumerations that are under way end at their next step.</summary>
    public void Clear()
    {
        list.Clear();
        markedCount = 0;
    }

    public Enumerator GetEnumerator() => new(this);

    IEnumerator<T> IEnumerable<T>.GetEnumerator() => GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    void EndIteration()
    {
        if (--iterationCount > 0 || markedCount == 0)
            return;
        markedCount = 0;
        for (var node = list.First; node != null;)
        {
            var next = node.Next;
            if (node.Value.IsRemoved)
                list.Remove(node);
            node = next;
        }
    }

    public readonly record struct Item(T Value, bool IsRemoved);

    public struct Enumerator(FlexList<T> list) : IEnumerator<T>
    {
        LinkedListNode<Item>? node;
        bool isOpen;
        bool isDone;

        public T Current { get; private set; } = default!;

        readonly object? IEnumerator.Current => Current;

        public bool MoveNext()
        {
            if (isDone)
                return false;
            if (!isOpen)
            {
                isOpen = true;
                list.iterationCount++;
                node = list.First;
            }
            else
            {
                node = node!.Next;
            }
            while (node is { Value.IsRemoved: true })
                node = node.Next;
            if (node != null)
            {
                Current = node.Value.Value;
                return true;
            }
            Close();
            isDone = true;
            return false;
        }

        public void Reset()
        {
            Close();
            isDone = false;
            Current = default!;
        }

        public void Dispose() => Reset();

        void Close()
        {
            if (isOpen)
                list.EndIteration();
            isOpen = false;
            node = null;
        }
    }
}
