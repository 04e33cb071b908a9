namespace Quorin;

/// <summary>Values under three keys of one type; their order matters.</summary>
public class Table3D<TKey, TValue> : Dictionary<TKey, TKey, TKey, TValue> where TKey : notnull;
