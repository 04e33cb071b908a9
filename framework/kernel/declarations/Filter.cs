namespace Quorin;

/// <summary>Stands in an attribute for a filter that is known only when an object is registered.</summary>
public enum Filter
{
    /// <summary>The registered object itself.</summary>
    This,

    /// <summary>The filter that is passed when the object is registered.</summary>
    Override,
}
