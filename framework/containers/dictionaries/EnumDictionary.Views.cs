/*
 * Shows the keys or the values of the enum dictionary as collections that hold no data of their
 * own. Counting and searching ask the dictionary at each call, so later changes show. Enumerating
 * wraps its pair enumerator and picks one half of each pair, and a change during the walk
 * therefore makes MoveNext throw.
 */
using System.Collections;

namespace Quorin;

public partial class EnumDictionary<TKey, TValue>
{
    public sealed class KeyCollection : CollectionView<TKey>
    {
        readonly EnumDictionary<TKey, TValue> dictionary;

        internal KeyCollection(EnumDictionary<TKey, TValue> dictionary) => this.dictionary = dictionary;

        public override int Count => dictionary.Count;

        public override bool Contains(TKey item) => dictionary.ContainsKey(item);

        public Enumerator GetEnumerator() => new(dictionary.GetEnumerator());

        /// <summary>
        /// Returning the struct as an interface boxes it, while a foreach over the collection
        /// itself uses the struct directly.
        /// </summary>
        protected override IEnumerator<TKey> Enumerate() => GetEnumerator();

        public struct Enumerator(EnumDictionary<TKey, TValue>.Enumerator pairs) : IEnumerator<TKey>
        {
            /// <summary>
            /// Must not be readonly: MoveNext changes this struct, and on a readonly field it would
            /// advance a temporary copy and never get past the first entry.
            /// </summary>
            EnumDictionary<TKey, TValue>.Enumerator pairs = pairs;

            public readonly TKey Current => pairs.Current.Key;

            readonly object IEnumerator.Current => Current;

            public bool MoveNext() => pairs.MoveNext();

            public void Reset() => pairs.Reset();

            public readonly void Dispose() { }
        }
    }

    public sealed class ValueCollection : CollectionView<TValue>
    {
        readonly EnumDictionary<TKey, TValue> dictionary;

        internal ValueCollection(EnumDictionary<TKey, TValue> dictionary) => this.dictionary = dictionary;

        public override int Count => dictionary.Count;

        /// <summary>
        /// Scans the values one by one, whereas a key is found by its hash.
        /// </summary>
        public override bool Contains(TValue item) => dictionary.ContainsValue(item);

        public Enumerator GetEnumerator() => new(dictionary.GetEnumerator());

        protected override IEnumerator<TValue> Enumerate() => GetEnumerator();

        public struct Enumerator(EnumDictionary<TKey, TValue>.Enumerator pairs) : IEnumerator<TValue>
        {
            EnumDictionary<TKey, TValue>.Enumerator pairs = pairs;

            public readonly TValue Current => pairs.Current.Value;

            readonly object? IEnumerator.Current => Current;

            public bool MoveNext() => pairs.MoveNext();

            public void Reset() => pairs.Reset();

            public readonly void Dispose() { }
        }
    }
}
