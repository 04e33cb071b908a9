using System.Reflection;

namespace Quorin;

/// <summary>Finds the program's classes by their full name. First add the kinds of classes to look for, then call <c>Parse</c>.</summary>
public class AssemblyCatalog
{
    readonly List<Assembly> assemblies = [];
    readonly Dictionary<Type, Dictionary<string, Type>> attributedTypes = [];
    readonly Dictionary<Type, Dictionary<string, Type>> inhertedTypes = [];
    readonly Dictionary<Type, Dictionary<string, Type>> implementedTypes = [];
    readonly Dictionary<string, Dictionary<string, Type>> prefixedTypes = [];
    readonly Dictionary<string, Dictionary<string, Type>> postfixedTypes = [];
    readonly Dictionary<string, Dictionary<string, Type>> namespaceTypes = [];

    /// <summary>Another catalog that is used instead of this one; null for none.</summary>
    public AssemblyCatalog? Forward { get; set; }
    public bool IsParsed { get; set; }

    public IReadOnlyDictionary<Type, Dictionary<string, Type>> AttributedTypes => Holder.attributedTypes;
    public IReadOnlyDictionary<Type, Dictionary<string, Type>> InhertedTypes => Holder.inhertedTypes;
    public IReadOnlyDictionary<Type, Dictionary<string, Type>> ImplementedTypes => Holder.implementedTypes;
    public IReadOnlyDictionary<string, Dictionary<string, Type>> PrefixedTypes => Holder.prefixedTypes;
    public IReadOnlyDictionary<string, Dictionary<string, Type>> PostfixedTypes => Holder.postfixedTypes;
    public IReadOnlyDictionary<string, Dictionary<string, Type>> NamespaceTypes => Holder.namespaceTypes;
    public IReadOnlyList<Assembly> Assemblies => Holder.assemblies;
    public Assembly? Assembly => Holder.assemblies.FirstOrDefault();

    AssemblyCatalog Holder => Forward?.Holder ?? this;

    public void AddAttribute<T>() where T : Attribute => AddAttribute(typeof(T));

    /// <summary>Looks for classes that have the attribute themselves, not only on a base class.</summary>
    public void AddAttribute(Type type)
    {
        if (!type.IsSubclassOf(typeof(Attribute)))
            throw new ArgumentException("AssemblyCatalog.AddAttribute(): t should be attribute type: " + type.FullName);
        Holder.attributedTypes.TryAdd(type, []);
    }

    public void Add<T>() => Add(typeof(T));

    /// <summary>Looks for classes that derive from a class or implement an interface.</summary>
    public void Add(Type type) => Holder.TypesOf(type).TryAdd(type, []);

    public void AddPrefixed(string prefix) => Holder.prefixedTypes.TryAdd(prefix, []);
    public void AddPostfixed(string postfix) => Holder.postfixedTypes.TryAdd(postfix, []);

    /// <summary>Looks for classes in all namespaces that begin with this text.</summary>
    public void AddNamespace(string name) => Holder.namespaceTypes.TryAdd(name, []);

    public void Parse(Assembly assembly) => Parse([assembly]);
    public void ParseAll() => Parse([.. AppDomain.CurrentDomain.GetAssemblies()]);

    /// <summary>Searches the assemblies for all kinds of classes that were added. Earlier results are replaced.</summary>
    /// <param name="resultTypeNames">Full names of classes, separated by commas, if only these are to be considered.</param>
    public void Parse(List<Assembly> assemblies, string? resultTypeNames = null)
    {
        if (Forward != null) return;
        this.assemblies.Clear();
        foreach (var found in AllMaps) found.Clear();
        var names = resultTypeNames?.Split(',', StringSplitOptions.RemoveEmptyEntries);
        foreach (var assembly in assemblies)
        {
            this.assemblies.Add(assembly);
            foreach (var type in TakeTypes(assembly, names)) FileUnderKeys(type);
        }
        IsParsed = true;
    }

    public Type? FindAttributed<T>(string name) where T : Attribute => FindAttributed(typeof(T), name);
    public Type? FindAttributed(Type type, string name) => Lookup(Holder.attributedTypes, type, name);

    public Type? Find<T>(string name) => Find(typeof(T), name);
    public Type? Find(Type type, string name) => Lookup(Holder.TypesOf(type), type, name);

    /// <summary>All classes of a kind; null when that kind was never added.</summary>
    public IReadOnlyCollection<Type>? Find<T>() => Find(typeof(T));
    public IReadOnlyCollection<Type>? Find(Type type) => Holder.TypesOf(type).GetValueOrDefault(type)?.Values;

    public Type? FindPrefixed(string prefix, string name) => Lookup(Holder.prefixedTypes, prefix, prefix + name);
    public Type? FindPostfixed(string name, string postfix) => Lookup(Holder.postfixedTypes, postfix, name + postfix);
    public Type? FindNamespaced(string space, string name) => Lookup(Holder.namespaceTypes, space, name);

    /// <summary>Creates an object of a class; null when there is no such class.</summary>
    public object? Create(Type type, string name) => Create<object>(Find(type, name));
    public T? Create<T>(string name) where T : class => Create<T>(Find<T>(name));
    public T? CreateAttributed<T>(Type attributeType, string name) where T : class => Create<T>(FindAttributed(attributeType, name));
    public T? CreatePrefixed<T>(string prefix, string name) where T : class => Create<T>(FindPrefixed(prefix, name));
    public T? CreatePostfixed<T>(string name, string postfix) where T : class => Create<T>(FindPostfixed(name, postfix));
    public T? CreateNamespaced<T>(string space, string name) where T : class => Create<T>(FindNamespaced(space, name));

    /// <summary>Creates the program's protocol; null when there is not exactly one.</summary>
    public ITagProtocol? CreateDefaultProtocol()
    {
        Type[] protocols = [.. (Find<ITagProtocol>() ?? []).Where(type => !type.IsAbstract)];
        if (protocols.Length > 1)
            LogSystem.Error("AssemblyCatalog.CreateDefaultProtocol(): Multiple protocol detected: " + protocols.Length);
        return protocols.Length == 1 ? Create<ITagProtocol>(protocols[0]) : null;
    }

    /// <summary>The full names of all classes found, in the form that <see cref="Parse(List{Assembly}, string?)"/> accepts.</summary>
    public string ResultTypeNames() => string.Join(",", AllMaps.SelectMany(found => found.Values).Distinct().Select(type => type.FullName));

    public void Clear()
    {
        attributedTypes.Clear();
        inhertedTypes.Clear();
        implementedTypes.Clear();
        prefixedTypes.Clear();
        postfixedTypes.Clear();
        namespaceTypes.Clear();
        assemblies.Clear();
        IsParsed = false;
        Forward = null;
    }

    IEnumerable<Dictionary<string, Type>> AllMaps =>
        [.. attributedTypes.Values, .. inhertedTypes.Values, .. implementedTypes.Values, .. prefixedTypes.Values, .. postfixedTypes.Values, .. namespaceTypes.Values];

    Dictionary<Type, Dictionary<string, Type>> TypesOf(Type key) => key.IsInterface ? implementedTypes : inhertedTypes;

    void FileUnderKeys(Type type)
    {
        foreach (var (attribute, found) in attributedTypes)
            if (type.HasAttribute(attribute, false))
                AddTypeToDictionary(found, type);
        foreach (var (parent, found) in inhertedTypes)
            if (type.IsSubclassOf(parent))
                AddTypeToDictionary(found, type);
        foreach (var (contract, found) in implementedTypes)
            if (!type.IsInterface && contract.IsAssignableFrom(type))
                AddTypeToDictionary(found, type);
        foreach (var (prefix, found) in prefixedTypes)
            if (type.Name.StartsWith(prefix, StringComparison.Ordinal))
                AddTypeToDictionary(found, type);
        foreach (var (postfix, found) in postfixedTypes)
            if (type.Name.EndsWith(postfix, StringComparison.Ordinal))
                AddTypeToDictionary(found, type);
        foreach (var (space, found) in namespaceTypes)
            if (type.Namespace?.StartsWith(space, StringComparison.Ordinal) == true)
                AddTypeToDictionary(found, type);
    }

    static void AddTypeToDictionary(Dictionary<string, Type> found, Type type)
    {
        if (!found.TryAdd(type.FullName!, type))
            LogSystem.Warning("AssemblyCatalog.AddTypeToDictionary(): Duplicated: " + type.FullName);
    }

    static IEnumerable<Type> TakeTypes(Assembly assembly, string[]? names)
    {
        try
        {
            return names == null ? assembly.GetTypes() : [.. names.Select(assembly.GetType).OfType<Type>()];
        }
        catch (ReflectionTypeLoadException e)
        {
            LogSystem.Error($"Assembly Name: {assembly.FullName}\n\ne.LoaderExceptions\n{e.LoaderExceptions.DumpString("\n")}");
            return e.Types.OfType<Type>();
        }
        catch (Exception e)
        {
            LogSystem.Exception(e);
            LogSystem.Error($"AssemblyCatalog.DoParse(): Error in {assembly.GetName().Name}. Remove library/temp folder and restart.");
            return [];
        }
    }

    static Type? Lookup<TKey>(Dictionary<TKey, Dictionary<string, Type>> types, TKey key, string name) where TKey : notnull =>
        types.GetValueOrDefault(key)?.GetValueOrDefault(name);

    static T? Create<T>(Type? type) where T : class => type == null ? null : Activator.CreateInstance(type) as T;
}
