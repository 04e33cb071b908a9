using System.Collections;

namespace Quorin;

public partial class TypeCatalog
{
    readonly GameSystem.PostInjected postInjectedMsg = new();

    /// <summary>Fills the marked members of an object: first required modules, then single instances, then lists.</summary>
    public void Inject(object obj)
    {
        var info = parser.Get(obj.GetType());
        foreach (var member in info.Requirements) InjectMember(obj, member);
        foreach (var member in info.Injections) InjectMember(obj, member);
        foreach (var member in info.ListInjections) InjectListMember(obj, member);
    }

    /// <summary>Clears the members again, and stops waiting for instances that have not come yet.</summary>
    public void Uninject(object obj)
    {
        if (parser.Find(obj.GetType()) is not { } info)
        {
            EngineConsole.Error("TypeCatalog.Uninject(): This object type has never injected: " + obj.GetType());
            return;
        }
        foreach (var member in info.ListInjections) (member.Get(obj) as IList)?.Clear();
        foreach (var member in info.Injections)
        {
            if (member.Attribute.PostInject) RemovePostInjectEntry(obj, member);
            member.Set(obj, null);
        }
        foreach (var member in info.Requirements) member.Set(obj, null);
    }

    /// <summary>Fills the marked members of a component from its body. They keep their values when it is cleaned up.</summary>
    public void InjectComponent(EntityComponentBase component)
    {
        if (parser.Find(component.GetType()) is not { } info)
        {
            EngineConsole.Error("TypeCatalog.InjectComponent(): This object type has never injected: " + component.GetType());
            return;
        }
        foreach (var member in info.Components) InjectMember(component, member);
    }

    static void InjectMember(EntityComponentBase component, TypeParser.ComponentInfo member)
    {
        if (component.Body is not { } body) EngineConsole.Error("GameSystem.InjectMember(): No body found: " + component.GetType());
        else if (body.FindComponent(member.MemberType) is { } sibling) member.Set(component, sibling);
        else if (!member.Attribute.CanBeNull) EngineConsole.Error("GameSystem.InjectMember(): Can't find the Type: " + member.MemberInfo.DumpString());
    }

    void InjectMember(object obj, TypeParser.RequirementInfo member)
    {
        if (Find(member.MemberType) is { } instance) member.Set(obj, instance);
        else EngineConsole.Error("TypeCatalog.InjectMember(): WTH. Requirement is not secured." + member.MemberInfo.DumpString());
    }

    void InjectMember(object obj, TypeParser.InjectionInfo member)
    {
        var attribute = member.Attribute;
        if (FindTargetType(member) is { } target && Find(target, attribute.Name) is { } instance)
            member.Set(obj, instance);
        else if (attribute.PostInject)
            AddPostInjectEntry(obj, member);
        else if (!attribute.CanBeNull)
            EngineConsole.Error("GameSystem.InjectMember(): Can't find the Type: " + member.MemberInfo.DumpString());
    }

    /// <summary>Fills a list with the present instances. If the type has never had any, the list stays as it is.</summary>
    void InjectListMember(object obj, TypeParser.InjectionInfo member)
    {
        if (member.Get(obj) is not IList list)
        {
            list = (IList)Activator.CreateInstance(member.ListType!)!;
            EngineConsole.Error("TypeCatalog.InjectListMember(): List<T> is null: " + member.MemberInfo.DumpString());
        }
        if (FindTargetType(member) is { } target && typeToInstanceInfo.TryGetValue(target, out var info)) info.Container.GetSnapshotList(list);
        member.Set(obj, list);
    }

    Type? FindTargetType(TypeParser.InjectionInfo member) =>
        member.Attribute.TypeName.IsNullOrEmpty() ? member.MemberType : typeNameToType.GetValueOrDefault(member.Attribute.TypeName);

    void AddPostInjectEntry(object obj, TypeParser.InjectionInfo member) => WaitingFor(member).Add(new PostInjectEntry(obj, member));

    void RemovePostInjectEntry(object obj, TypeParser.InjectionInfo member)
    {
        var waiting = WaitingFor(member);
        var index = waiting.FindIndex(entry => ReferenceEquals(entry.Obj, obj) && ReferenceEquals(entry.Info, member));
        if (index >= 0) waiting.RemoveAt(index);
    }

    List<PostInjectEntry> WaitingFor(TypeParser.InjectionInfo member)
    {
        var info = GetInstanceInfo(member.MemberType);
        return member.Attribute.Name is { } name ? info.NamedPostInjection.GetOrNew(name) : info.UnnamedPostInjections;
    }

    /// <summary>Fills all members that wait for this instance. Each entry is removed first, as its object may register others.</summary>
    void Fulfil(List<PostInjectEntry> waiting, object instance)
    {
        while (waiting.Count > 0)
        {
            var entry = waiting[0];
            waiting.RemoveAt(0);
            PostInjectMember(entry, instance);
        }
    }

    /// <summary>Fills the member and tells its object, and nobody else. The filter of the message is the member's type.</summary>
    void PostInjectMember(PostInjectEntry entry, object instance)
    {
        var (obj, info) = entry;
        info.Set(obj, instance);
        postInjectedMsg.Type = info.MemberType;
        postInjectedMsg.Name = info.Attribute.Name;
        postInjectedMsg.Instance = instance;
        postInjectedMsg.VariableName = info.MemberInfo.Name;
        dispatcher?.Dispatch(obj, postInjectedMsg, info.MemberType.FullName);
        postInjectedMsg.Instance = null;
    }
}
