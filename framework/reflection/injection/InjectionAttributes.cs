namespace Quorin;

/// <summary>
/// A member that is filled with the registered instance of its type: a module, a domain or a live entity. A list gets all
/// instances that there are at that moment.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class InjectionAttribute(object? name = null) : Attribute
{
    /// <summary>The name under which the instance was registered.</summary>
    public object? Name { get; set; } = name;

    /// <summary>That there is no instance is no error.</summary>
    public bool CanBeNull { get; set; }

    /// <summary>Full name of another type to look for.</summary>
    public string? TypeName { get; set; }

    /// <summary>An instance that is not there yet is filled in when it registers; <see cref="GameSystem.PostInjected"/> tells so.</summary>
    public bool PostInject { get; set; }
}

/// <summary>An <see cref="InjectionAttribute"/> that waits for its instance.</summary>
public class PostInjectionAttribute : InjectionAttribute
{
    public PostInjectionAttribute(object? name = null) : base(name) => PostInject = true;
}

/// <summary>A member of an <see cref="EntityComponentBase"/> that is filled with another component of its body when it is linked.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class ComponentAttribute : Attribute
{
    /// <summary>That the body has no such component is no error.</summary>
    public bool CanBeNull { get; set; }
}

/// <summary>Nobody finds instances by this class, only by its bases, interfaces and subclasses.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class DoNotListingAttribute : Attribute;

/// <summary>Instances are found by exactly these types.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
public class ListingOnlyAttribute(params Type[] types) : Attribute
{
    public Type[] Types => types;
}
