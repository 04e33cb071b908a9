using System.Reflection;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Workbench;

/// <summary>Reads compiled assemblies to find out which strings reach parameters, fields and results.</summary>
sealed class CompiledCode : IDisposable
{
    readonly DefaultAssemblyResolver resolver = new();
    readonly Dictionary<string, ModuleDefinition> modules = [];
    readonly Dictionary<object, Strings> holders = [];

    /// <summary>The names that a call passes to a marked parameter.</summary>
    /// <param name="TypeArgument">The full name of the call's first type argument; null when it has none.</param>
    public readonly record struct Use(NameKind Kind, string? TypeArgument, Strings Names);

    public CompiledCode(IEnumerable<Assembly> assemblies)
    {
        resolver.AddSearchDirectory(AppContext.BaseDirectory);
        foreach (var assembly in assemblies)
        {
            var reading = new ReaderParameters { AssemblyResolver = resolver, SymbolReaderProvider = new DefaultSymbolReaderProvider(throwIfNoSymbol: false) };
            modules.Add(assembly.GetName().Name!, ModuleDefinition.ReadModule(assembly.Location, reading));
        }
        foreach (var method in modules.Values.SelectMany(module => module.GetTypes()).SelectMany(type => type.Methods))
        {
            LinkOverride(method);
            if (method.HasBody) new MethodWalk(this, method).Run();
        }
    }

    public List<Use> Uses { get; } = [];

    public void Dispose()
    {
        foreach (var module in modules.Values) module.Dispose();
        resolver.Dispose();
    }

    /// <summary>The method that a call leads to; null for one of a library.</summary>
    public MethodDefinition? Find(MethodReference method) =>
        Find(method.DeclaringType) is { } type ? MetadataResolver.GetMethod(type.Methods, method.GetElementMethod()) : null;

    public Strings HeldBy(FieldReference field) =>
        Find(field.DeclaringType)?.Fields.FirstOrDefault(own => own.Name == field.Name) is { } found ? HeldBy(found, found.FieldType) : new();

    public Strings HeldBy(ParameterDefinition parameter) => HeldBy(parameter, parameter.ParameterType);

    /// <summary>The strings that a method returns. Unknown when it takes strings, or those of one caller would reach all others.</summary>
    public Strings ResultOf(MethodDefinition method) =>
        method.Parameters.Any(parameter => HoldsStrings(parameter.ParameterType)) ? new() : HeldBy(method, method.ReturnType);

    /// <summary>Whether a type can hold names: a text, or an array or list of texts.</summary>
    static bool HoldsStrings(TypeReference type) =>
        type.FullName is "System.String" or "System.String[]" or "System.Collections.Generic.List`1<System.String>";

    Strings HeldBy(object holder, TypeReference type) => HoldsStrings(type) ? holders.GetOrNew(holder) : new();

    TypeDefinition? Find(TypeReference? type) => type?.GetElementType() switch
    {
        TypeDefinition own => own,
        { Scope: AssemblyNameReference assembly } other => modules.GetValueOrDefault(assembly.Name)?.GetType(other.FullName),
        _ => null,
    };

    /// <summary>Links an overriding method with the overridden one, since calls name that one.</summary>
    void LinkOverride(MethodDefinition method)
    {
        if (!method.IsVirtual || method.IsNewSlot) return;
        for (var type = Find(method.DeclaringType.BaseType); type != null; type = Find(type.BaseType))
        {
            if (MetadataResolver.GetMethod(type.Methods, method) is not { } overridden) continue;
            ResultOf(overridden).Add(ResultOf(method));
            foreach (var (own, inherited) in method.Parameters.Zip(overridden.Parameters)) HeldBy(own).Add(HeldBy(inherited));
            return;
        }
    }
}
