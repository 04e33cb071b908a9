namespace Quorin;

/// <summary>Values under two keys of one type; their order matters.</summary>
public class Table<TKey, TValue> : Dictionary<TKey, TKey, TValue> where TKey : notnull;
