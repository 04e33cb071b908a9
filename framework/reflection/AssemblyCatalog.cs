/*
 * Maps each key, a base type or an attribute, to the matching types by full name. Parse fills only
 * the keys that exist when it runs, so Add and AddAttribute must come before it. Find and Create
 * then read the base type index, and AttributedTypes exposes the other.
 */
using System.Reflection;

namespace Quorin;

/// <summary>Index of the program's own classes: ask for keys first, then parse assemblies, then look classes up.</summary>
public class AssemblyCatalog
{
    readonly List<Assembly> assemblies = [];
    readonly Dictionary<Type, Dictionary<string, Type>> attributedTypes = [];
    readonly Dictionary<Type, Dictionary<string, Type>> assignableTypes = [];

    public bool IsParsed { get; private set; }
    public IReadOnlyDictionary<Type, Dictionary<string, Type>> AttributedTypes => attributedTypes;

    public void Add<T>() => Add(typeof(T));
    public void Add(Type type) => assignableTypes.TryAdd(type, []);
    public void AddAttribute<T>() where T : Attribute => AddAttribute(typeof(T));
    public void AddAttribute(Type type) => attributedTypes.TryAdd(type, []);

    public void Parse(List<Assembly> assemblies, string? resultTypeNames = null)
    {
        this.assemblies.Clear();
        this.assemblies.AddRange(assemblies);
        foreach (var type in assemblies.SelectMany(assembly => assembly.GetTypes()))
        {
            // The key itself is left out, but abstract classes and interfaces derived from it are
            // listed. If two assemblies hold the same full name, the first one stays.
            foreach (var (key, found) in assignableTypes)
                if (type != key && key.IsAssignableFrom(type))
                    found.TryAdd(type.FullName!, type);
            // Only attributes set on the type itself count, not inherited ones.
            foreach (var (key, found) in attributedTypes)
                if (type.IsDefined(key, false))
                    found.TryAdd(type.FullName!, type);
        }
        IsParsed = true;
    }

    /// <summary>Every class of a key, or none when nobody asked for that key.</summary>
    public IReadOnlyCollection<Type>? Find<T>() => Find(typeof(T));
    public IReadOnlyCollection<Type>? Find(Type type) => assignableTypes.GetValueOrDefault(type)?.Values;

    public Type? Find<T>(string name) => Find(typeof(T), name);
    /// <summary>
    /// The name includes the namespace: with IModule as key, "Quorin.StackModule" is found and
    /// "StackModule" gives null.
    /// </summary>
    public Type? Find(Type type, string name) => assignableTypes.GetValueOrDefault(type)?.GetValueOrDefault(name);

    /// <summary>
    /// An unknown name gives null, but a found type without a public parameterless constructor
    /// makes CreateInstance throw.
    /// </summary>
    public T? Create<T>(string name) where T : class =>
        Find<T>(name) is { } type ? Activator.CreateInstance(type) as T : null;

    /// <summary>
    /// Drops the keys too, so they must be added again before the next Parse.
    /// </summary>
    public void Clear()
    {
        assemblies.Clear();
        attributedTypes.Clear();
        assignableTypes.Clear();
        IsParsed = false;
    }
}
