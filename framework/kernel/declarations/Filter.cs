namespace Quorin;

/// <summary>Filters of a declaration that only the registered object can fill in.</summary>
public enum Filter
{
    /// <summary>The object that is registered.</summary>
    This,

    /// <summary>The filter given when the object is registered.</summary>
    Override,
}
