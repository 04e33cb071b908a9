/*
 * Fails when a type that the engine assembly exports lets a type of some other library show, the
 * platform's excepted. The test asks Used for the types in the signatures of each exported type,
 * and Parts breaks those down until arrays and generic arguments lie open. What is left is judged
 * by the name of its assembly.
 */
using System.Reflection;

namespace Engine.Tests;

public class PublicSurfaceTests
{
    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>Libraries for windows, pictures and texts are used only inside the engine, so that they can be exchanged.</summary>
    [Fact]
    public void Only_the_platform_and_this_layer_show()
    {
        // Several members may show the same type, so the messages are made distinct before the
        // check. A failure then lists each pair of exported and foreign type once.
        var foreign = from type in typeof(EngineHost).Assembly.GetExportedTypes()
                      from used in Used(type)
                      from part in Parts(used)
                      let assembly = part.Assembly.GetName().Name!
                      where assembly != "Engine" && !assembly.StartsWith("System")
                      select $"{type.Name} shows {part.FullName} of {assembly}";
        Assert.Empty(foreign.Distinct());
    }

    static IEnumerable<Type> Used(Type type)
    {
        if (type.BaseType is { } parent) yield return parent;
        foreach (var contract in type.GetInterfaces()) yield return contract;
        foreach (var field in type.GetFields(Declared).Where(f => f.IsPublic || f.IsFamily || f.IsFamilyOrAssembly)) yield return field.FieldType;
        // Protected members count too, as a class outside the engine can derive and see them.
        // Properties and events need no loop of their own, since their accessors are among the
        // methods.
        foreach (var method in type.GetMethods(Declared).Concat<MethodBase>(type.GetConstructors(Declared)).Where(m => m.IsPublic || m.IsFamily || m.IsFamilyOrAssembly))
        {
            foreach (var parameter in method.GetParameters()) yield return parameter.ParameterType;
            if (method is MethodInfo { ReturnType: var result }) yield return result;
        }
    }

    /// <summary>
    /// An array of List&lt;Foo&gt; gives List&lt;Foo&gt; and Foo: the element type replaces the
    /// array, while a generic type stays beside its arguments.
    /// </summary>
    static IEnumerable<Type> Parts(Type type) =>
        type.HasElementType ? Parts(type.GetElementType()!) : type.IsGenericType ? type.GetGenericArguments().SelectMany(Parts).Prepend(type) : [type];
}
