namespace Quorin;

/// <summary>Marks a member that gets a new empty node or a component on it. Members with the same path and name share one node.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class SceneNodeAttribute(string? parentPath, string name) : Attribute
{
    public string? ParentPath => parentPath;
    public string Name => name;
}

/// <summary>
/// Marks a member that gets a node of the scene, or a component on it. Paths are those of <see cref="TransformEx.Find(string)"/>. A path
/// such as "./Button" starts at the owner's node; the owner must then be a component.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class SceneObjectAttribute(string path) : Attribute
{
    public string Path => path;
    public bool IsLocalPath { get; } = path == "." || path.StartsWith("./", StringComparison.Ordinal);
}

/// <summary>Marks a member that gets a resource. A text or byte array gets its content, a component that of the template.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class AssetAttribute(string path) : Attribute
{
    public string Path => path;

    /// <summary>Whether the member gets a copy of its own, which is destroyed when its owner is released.</summary>
    public bool Instancing { get; protected init; }
}

/// <summary>Marks a member that gets its own copy of a resource. See <see cref="AssetAttribute"/>.</summary>
public class AssetInstanceAttribute : AssetAttribute
{
    public AssetInstanceAttribute(string path) : base(path) => Instancing = true;
}

/// <summary>
/// Marks a member that gets an instance of a template, or a component on it. Members of one owner that name the same template share an
/// instance, and the first of them decides where it goes. A name such as "UI/Arrow#2" asks for another instance.
/// </summary>
/// <remarks>The injection does not switch the instance on: its owner has to do that.</remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class TemplateAttribute(string templateName, string? parentPath = null, string? instanceName = null) : Attribute
{
    public string TemplateName => templateName;
    public string? ParentPath => parentPath;
    public string? InstanceName => instanceName;
    public bool UsePool { get; protected init; }

    /// <summary>The path of a child in the instance that the member gets instead.</summary>
    public string? ChildPath { get; set; }

    /// <summary>Whether the owner's local handlers receive messages from the instance's controls.</summary>
    public bool RegisterDispatcher { get; set; }

    /// <summary>Whether to keep the position and rotation that the template has.</summary>
    public bool DoNotInitializeTransform { get; set; }
}

/// <summary>Like <see cref="TemplateAttribute"/>, but the instance comes from <see cref="TemplatePool"/> and returns there.</summary>
public class TemplatePoolAttribute : TemplateAttribute
{
    public TemplatePoolAttribute(string templateName, string? parentPath = null, string? instanceName = null) : base(templateName, parentPath, instanceName) => UsePool = true;
}

/// <summary>
/// Marks a member that its owner fills. When the owner is released, its content is released, too: chores are cancelled, entities cleaned
/// up, and nodes returned to their pool or destroyed. Collections stay, but are emptied in the same way.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class ManagedAttribute : Attribute;
