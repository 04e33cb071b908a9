using System.Reflection;
using Mono.Cecil;
using Mono.Cecil.Cil;

namespace Workbench;

/// <summary>The compiled assemblies, read for the ways that strings take through parameters, fields and results.</summary>
sealed class CompiledCode : IDisposable
{
    readonly DefaultAssemblyResolver resolver = new();
    readonly Dictionary<string, ModuleDefinition> modules = [];
    readonly Dictionary<object, Strings> holders = [];

    /// <summary>What a call gives to a marked parameter.</summary>
    /// <param name="TypeArgument">The full name of the call's first type argument, if it has one.</param>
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

    /// <summary>What a call leads to; none for a method of a library.</summary>
    public MethodDefinition? Find(MethodReference method) =>
        Find(method.DeclaringType) is { } type ? MetadataResolver.GetMethod(type.Methods, method.GetElementMethod()) : null;

    public Strings HeldBy(FieldReference field) =>
        Find(field.DeclaringType)?.Fields.FirstOrDefault(own => own.Name == field.Name) is { } found ? HeldBy(found, found.FieldType) : new();

    public Strings HeldBy(ParameterDefinition parameter) => HeldBy(parameter, parameter.ParameterType);

    /// <summary>A method that takes strings would hand those of each caller to all others, so its result is unknown.</summary>
    public Strings ResultOf(MethodDefinition method) =>
        method.Parameters.Any(parameter => HoldsStrings(parameter.ParameterType)) ? new() : HeldBy(method, method.ReturnType);

    /// <summary>Whether names can lie in it: a text, or an array or a list of them.</summary>
    static bool HoldsStrings(TypeReference type) =>
        type.FullName is "System.String" or "System.String[]" or "System.Collections.Generic.List`1<System.String>";

    Strings HeldBy(object holder, TypeReference type) => HoldsStrings(type) ? holders.GetOrNew(holder) : new();

    TypeDefinition? Find(TypeReference? type) => type?.GetElementType() switch
    {
        TypeDefinition own => own,
        { Scope: AssemblyNameReference assembly } other => modules.GetValueOrDefault(assembly.Name)?.GetType(other.FullName),
        _ => null,
    };

    /// <summary>Calls name the method that is overridden: its arguments come here, and this result goes there.</summary>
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
