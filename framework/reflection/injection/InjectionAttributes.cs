namespace Quorin;

/// <summary>
/// Marks a member that gets the registered instance of its type: a module, a domain or a live entity. A list gets all instances that exist
/// at that moment.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class InjectionAttribute(object? name = null) : Attribute
{
    /// <summary>The name under which the instance is registered; null for any.</summary>
    public object? Name { get; set; } = name;

    /// <summary>Whether the member may stay null without an error.</summary>
    public bool CanBeNull { get; set; }

    /// <summary>The full name of the type to look for, if it is not that of the member.</summary>
    public string? TypeName { get; set; }

    /// <summary>Whether to wait for an instance that does not exist yet; <see cref="GameSystem.PostInjected"/> reports it.</summary>
    public bool PostInject { get; set; }
}

/// <summary>Like <see cref="InjectionAttribute"/>, but waits for an instance that does not exist yet.</summary>
public class PostInjectionAttribute : InjectionAttribute
{
    public PostInjectionAttribute(object? name = null) : base(name) => PostInject = true;
}

/// <summary>Marks a member of an <see cref="EntityComponentBase"/> that gets another component of the same body.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class ComponentAttribute : Attribute
{
    /// <summary>Whether the member may stay null without an error.</summary>
    public bool CanBeNull { get; set; }
}

/// <summary>Hides a class from injection: its objects are found only by their base classes, interfaces and subclasses.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class DoNotListingAttribute : Attribute;

/// <summary>Makes the objects of a class found only by these types.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class ListingOnlyAttribute(params Type[] types) : Attribute
{
    public Type[] Types => types;
}
