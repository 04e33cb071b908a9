namespace Quorin;

/// <summary>A dictionary with two keys of the same type; (a, b) and (b, a) are different entries.</summary>
public class Table<TKey, TValue> : Dictionary<TKey, TKey, TValue> where TKey : notnull;
