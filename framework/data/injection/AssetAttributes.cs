namespace Quorin;

/// <summary>A member that gets a new empty node, or a component on it. Members with the same path and name share the node.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class SceneNodeAttribute(string? parentPath, string name) : Attribute
{
    public string? ParentPath => parentPath;
    public string Name => name;
}

/// <summary>
/// A member that gets a node of the scene, or a component on it. Paths are those of <see cref="TransformEx.Find"/>; "./Button"
/// starts at the node of the owner, who must be a component then.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class SceneObjectAttribute(string path) : Attribute
{
    public string Path => path;
    public bool IsLocalPath { get; } = path == "." || path.StartsWith("./", StringComparison.Ordinal);
}

/// <summary>A member that gets a resource. A text or byte array gets its content, a component that of the template.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class AssetAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>The member gets a copy of its own, which is destroyed with its owner's injection.</summary>
    public bool Instancing { get; protected init; }
}

/// <summary>An <see cref="AssetAttribute"/> that gets a copy.</summary>
public class AssetInstanceAttribute : AssetAttribute
{
    public AssetInstanceAttribute(string path) : base(path) => Instancing = true;
}

/// <summary>
/// A member that gets an instance of a template, or a component on it. All members of an owner that name the same template share
/// one instance, and the first of them says where it goes. "UI/Arrow#2" asks for another one.
/// </summary>
/// <remarks>The instance is not switched on: the owner does that.</remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class TemplateAttribute(string templateName, string? parentPath = null, string? instanceName = null) : Attribute
{
    public string TemplateName => templateName;
    public string? ParentPath => parentPath;
    public string? InstanceName => instanceName;
    public bool UsePool { get; protected init; }

    /// <summary>The member gets this child of the instance.</summary>
    public string? ChildPath { get; set; }

    /// <summary>The owner's local handlers hear the controls of the instance.</summary>
    public bool RegisterDispatcher { get; set; }

    /// <summary>Leaves place and turn as the template has them.</summary>
    public bool DoNotInitializeTransform { get; set; }
}

/// <summary>A <see cref="TemplateAttribute"/> whose instance comes from <see cref="TemplatePool"/> and goes back there.</summary>
public class TemplatePoolAttribute : TemplateAttribute
{
    public TemplatePoolAttribute(string templateName, string? parentPath = null, string? instanceName = null) : base(templateName, parentPath, instanceName) => UsePool = true;
}

/// <summary>
/// A member that its owner fills and that is released with the owner's injection: chores are cancelled, entities cleaned up, nodes
/// given back or destroyed. Lists, sets, dictionaries and arrays are emptied of such things and stay.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class ManagedAttribute : Attribute;
