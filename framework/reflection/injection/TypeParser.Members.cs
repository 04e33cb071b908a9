using System.Reflection;

namespace Quorin;

// Finds the members that are marked for injection. A wrong attribute is logged as an error, and the member is ignored.
public partial class TypeParser
{
    void InspectMember(ClassInfo info, MemberInfo member)
    {
        foreach (var attribute in member.GetCustomAttributes(false))
        {
            if (attribute is InjectionAttribute injection) InspectInjectionMember(info, member, injection);
            else if (attribute is RequirementAttribute requirement) InspectRequirementMember(info, member, requirement);
            else if (attribute is ComponentAttribute component) InspectComponentMember(info, member, component);
            else continue;
            return;
        }
    }

    static void InspectInjectionMember(ClassInfo info, MemberInfo member, InjectionAttribute attribute)
    {
        var type = member.GetFieldOrPropertyType()!;
        var problem =
            attribute.PostInject && !attribute.TypeName.IsNullOrEmpty() ? "TypeCatalog.InspectMember(): PostInjection is not suppoorted by TypeName: "
            : IsVirtual(member) ? "TypeParser.InspectInjectionMember(): Property with [Injection] can't be virtual: "
            : !type.IsList() ? null
            : attribute.Name != null ? "TypeCatalog.InspectInjectionMember(): Multiple-Injection SHOULD NOT have name: "
            : attribute.CanBeNull ? "TypeCatalog.InspectInjectionMember(): Multiple-Injection SHOULD NOT have CanBeNull: "
            : attribute.PostInject ? "TypeCatalog.InspectInjectionMember(): Multiple-Injection SHOULD NOT have PostInject: "
            : null;
        if (problem != null) EngineConsole.Error(problem + member.DumpString());
        else if (type.IsList()) info.ListInjections.Add(new InjectionInfo(member, attribute, type.GenericTypeArguments[0]) { ListType = type });
        else info.Injections.Add(new InjectionInfo(member, attribute, type));
    }

    void InspectRequirementMember(ClassInfo info, MemberInfo member, RequirementAttribute attribute)
    {
        var type = member.GetFieldOrPropertyType()!;
        var problem =
            IsVirtual(member) ? "TypeCatalog.InspectRequirementMember(): Property with [Requirement] can't be virtual: "
            : type.IsInterface ? "TypeCatalog.InspectRequirementMember(): [Requirement] can't be used with interface: "
            : !typeof(IModule).IsAssignableFrom(type) ? "TypeCatalog.InspectRequirementMember(): [Requirement] currently only supports Module: "
            : null;
        if (problem != null)
        {
            EngineConsole.Error(problem + member.DumpString());
            return;
        }
        info.Requirements.Add(new RequirementInfo(member, attribute));

        var required = Find(type) ?? CreateClassInfo(type);
        if (required == null)
            SetUnmet("TypeParser.InspectRequirementMember(): [Requirement] has cyclic dependency: ");
        else if (required.DefaultConstructor == null)
            SetUnmet("TypeParser.InspectRequirementMember(): Required type doesn't have default constructor: ");
        else if (required.IsRequirementUnmet)
            SetUnmet("TypeParser.InspectRequirementMember(): Required type is unable to fullfill its own requirement: ");

        void SetUnmet(string reason)
        {
            EngineConsole.Error(reason + member.DumpString());
            info.IsRequirementUnmet = true;
        }
    }

    static void InspectComponentMember(ClassInfo info, MemberInfo member, ComponentAttribute attribute)
    {
        if (!info.IsEntityComponent)
            EngineConsole.Error($"TypeParser.InspectMember(): {member.DumpString()}: [Component] can be used only in EntityComponent.");
        else if (IsVirtual(member))
            EngineConsole.Error("TypeParser.InspectComponentMember(): Property with [Component] can't be virtual: " + member.DumpString());
        else info.Components.Add(new ComponentInfo(member, attribute));
    }

    static bool IsVirtual(MemberInfo member) => member is PropertyInfo property && property.IsVirtual();

    /// <summary>What the framework knows about a class.</summary>
    public sealed class ClassInfo(Type type, ClassInfo? parent)
    {
        public Type Type => type;
        public Type? ParentType => type.BaseType;
        public ClassInfo? ParentInfo => parent;
        public ConstructorInfo? DefaultConstructor { get; } = type.GetConstructor(Type.EmptyTypes);

        /// <summary>The class and all its base classes, except for <see cref="object"/>.</summary>
        public IReadOnlyList<Type> Types { get; } = type.GetHierarchyTypes(toDerivedClassOrder: false, excludeObject: true);
        public IReadOnlyList<Type> Interfaces { get; } = type.GetInterfaces();

        /// <summary>The types by which objects of the class can be found.</summary>
        public Type[] ListingTypes { get; internal set; } = [];

        // These lists begin with the members of the base class.
        public List<RequirementInfo> Requirements { get; } = [.. parent?.Requirements ?? []];
        public List<InjectionInfo> Injections { get; } = [.. parent?.Injections ?? []];
        public List<InjectionInfo> ListInjections { get; } = [.. parent?.ListInjections ?? []];
        public List<ComponentInfo> Components { get; } = [.. parent?.Components ?? []];

        /// <summary>True when a required module can't be created: it has no constructor, or the requirements go in a circle.</summary>
        public bool IsRequirementUnmet { get; internal set; }
        public bool IsEntity { get; } = type.IsSubclassOf(typeof(EntityBase));
        public bool IsEntityBody { get; } = type.IsSubclassOf(typeof(EntityBody));
        public bool IsEntityComponent { get; } = type.IsSubclassOf(typeof(EntityComponentBase));
        public bool IsModule { get; } = typeof(IModule).IsAssignableFrom(type);
        public bool IsNonUpdatingModule { get; internal set; }
    }

    /// <summary>A field or property that is marked for injection.</summary>
    public abstract class InjectionInfoBase(MemberInfo member, Type memberType)
    {
        public MemberInfo MemberInfo => member;

        /// <summary>The type of the member; for a list, that of its elements.</summary>
        public Type MemberType => memberType;
        public Func<object?, object?> Get { get; } = member is FieldInfo field ? field.GetValue : ((PropertyInfo)member).GetValue;
        public Action<object?, object?> Set { get; } = member is FieldInfo field ? field.SetValue : ((PropertyInfo)member).SetValue;
    }

    public sealed class RequirementInfo(MemberInfo member, RequirementAttribute attribute) : InjectionInfoBase(member, member.GetFieldOrPropertyType()!)
    {
        public RequirementAttribute Attribute => attribute;
    }

    public sealed class ComponentInfo(MemberInfo member, ComponentAttribute attribute) : InjectionInfoBase(member, member.GetFieldOrPropertyType()!)
    {
        public ComponentAttribute Attribute => attribute;
    }

    public sealed class InjectionInfo(MemberInfo member, InjectionAttribute attribute, Type memberType) : InjectionInfoBase(member, memberType)
    {
        public InjectionAttribute Attribute => attribute;

        /// <summary>The type of the list that gets all instances; null for a member that gets only one.</summary>
        public Type? ListType { get; init; }
        public bool IsList => ListType != null;
    }
}
