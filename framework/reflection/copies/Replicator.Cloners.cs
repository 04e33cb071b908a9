namespace Quorin;

public static partial class Replicator
{
    /// <summary>Copies and compares containers of one type. The depth is how deeply the elements are nested.</summary>
    abstract class ClonerBase
    {
        public abstract object Clone(object from, int depth);
        public abstract void Copy(object from, object to, int depth);
        public abstract bool ContentEquals(object lhs, object rhs);
    }

    /// <summary>Copies and compares the elements, keys or values of a container.</summary>
    sealed class Elements<T>
    {
        readonly ClassInfo info = GetClassInfo(typeof(T));

        public bool AreContainers => info.Cloner != null;

        public T Clone(T element, int depth) => info.IsFlattenType ? element : (T)DoDeepClone(element, depth)!;

        /// <summary>Copies all elements. If they can be shared, returns the collection itself, which is faster to take over.</summary>
        public IEnumerable<T> CloneAll(IEnumerable<T> all, int depth) => info.IsFlattenType ? all : all.Select(one => Clone(one, depth));

        public bool AreEqual(T lhs, T rhs) => DoDeepContainerEquals(info, lhs, rhs);

        public bool AreAllEqual(IList<T> lhs, IList<T> rhs) => lhs.Count == rhs.Count && lhs.Zip(rhs, AreEqual).All(equal => equal);
    }

    sealed class ArrayCloner<T> : ClonerBase
    {
        readonly Elements<T> elements = new();

        public override object Clone(object from, int depth) => elements.CloneAll((T[])from, depth).ToArray();

        public override void Copy(object from, object to, int depth)
        {
            var source = (T[])from;
            var target = (T[])to;
            if (source.Length != target.Length)
                throw new InvalidOperationException($"Array.length is different: {source.Length} / {target.Length}");
            for (var i = 0; i < source.Length; i++) target[i] = elements.Clone(source[i], depth);
        }

        public override bool ContentEquals(object lhs, object rhs) => elements.AreAllEqual((T[])lhs, (T[])rhs);
    }

    sealed class ListCloner<T> : ClonerBase
    {
        readonly Elements<T> elements = new();

        public override object Clone(object from, int depth) => elements.CloneAll((List<T>)from, depth).ToList();

        public override void Copy(object from, object to, int depth)
        {
            var target = (List<T>)to;
            target.Clear();
            target.AddRange(elements.CloneAll((List<T>)from, depth));
        }

        public override bool ContentEquals(object lhs, object rhs) => elements.AreAllEqual((List<T>)lhs, (List<T>)rhs);
    }

    sealed class HashSetCloner<T> : ClonerBase
    {
        readonly Elements<T> elements = new();

        public override object Clone(object from, int depth)
        {
            var source = (HashSet<T>)from;
            return new HashSet<T>(elements.CloneAll(source, depth), source.Comparer);
        }

        public override void Copy(object from, object to, int depth)
        {
            var target = (HashSet<T>)to;
            target.Clear();
            target.UnionWith(elements.CloneAll((HashSet<T>)from, depth));
        }

        public override bool ContentEquals(object lhs, object rhs)
        {
            if (elements.AreContainers) throw new NotSupportedException("Unsupported HashSet<T>: Unable to handle ContainerType T");
            var left = (HashSet<T>)lhs;
            var right = (HashSet<T>)rhs;
            return left.Comparer.Equals(right.Comparer) && left.SetEquals(right);
        }
    }

    sealed class DictionaryCloner<TKey, TValue> : ClonerBase where TKey : notnull
    {
        readonly Elements<TKey> keys = new();
        readonly Elements<TValue> values = new();

        public override object Clone(object from, int depth)
        {
            var source = (Dictionary<TKey, TValue>)from;
            var clone = new Dictionary<TKey, TValue>(source.Count, source.Comparer);
            Copy(source, clone, depth);
            return clone;
        }

        public override void Copy(object from, object to, int depth)
        {
            var target = (Dictionary<TKey, TValue>)to;
            target.Clear();
            foreach (var (key, value) in (Dictionary<TKey, TValue>)from) target.Add(keys.Clone(key, depth), values.Clone(value, depth));
        }

        public override bool ContentEquals(object lhs, object rhs)
        {
            if (keys.AreContainers) throw new NotSupportedException("Unsupported Dictionary<TKey, TValue>: Unable to handle ContainerType TKey");
            var left = (Dictionary<TKey, TValue>)lhs;
            var right = (Dictionary<TKey, TValue>)rhs;
            return left.Count == right.Count && left.Comparer.Equals(right.Comparer)
                && left.All(entry => right.TryGetValue(entry.Key, out var value) && values.AreEqual(entry.Value, value));
        }
    }
}
