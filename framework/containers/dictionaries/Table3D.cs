namespace Quorin;

/// <summary>A dictionary with three keys of the same type, whose order matters.</summary>
public class Table3D<TKey, TValue> : Dictionary<TKey, TKey, TKey, TValue> where TKey : notnull;
