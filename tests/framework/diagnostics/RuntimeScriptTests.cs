/*
 * Covers code that is found at run time: a library from the scripts folder replaces a registered
 * module of the same name, and a static method is called by its full name. The constructor points
 * the runtime at a temporary folder, which Dispose removes. WriteLibrary emits a real library file
 * there or beside it, which is then loaded and handed to ReplaceModules.
 */
using System.Reflection;
using System.Reflection.Emit;

namespace Quorin.Tests;

public class Swappable : Module;

public sealed class RuntimeScriptTests : RunningFramework
{
    readonly string folder = Directory.CreateTempSubdirectory("scripts").FullName;
    readonly RuntimeAssembly runtime = GameSystem.RuntimeAssembly;

    public RuntimeScriptTests()
    {
        var setting = new DllBuilderSetting();
        setting.AddSourceFolder(Path.Combine(folder, "Scripts"));
        GameSystem.AssemblyCatalog.Parse(typeof(RuntimeScriptTests).Assembly);
        runtime.Initialize(setting);
    }

    public override void Dispose()
    {
        Directory.Delete(folder, recursive: true);
        base.Dispose();
    }

    /// <summary>
    /// The last two paths begin like the scripts folder when compared as text, but one climbs out
    /// through .. and the other names a sibling folder. A path must be resolved and compared by
    /// whole folder names.
    /// </summary>
    [Theory]
    [InlineData(true, "Scripts/Build/Swap.dll", true)]
    [InlineData(false, "Scripts/Swap.dll", false)]
    [InlineData(true, "Scripts/../Swap.dll", false)]
    [InlineData(true, "ScriptsOfOthers/Swap.dll", false)]
    public void Only_a_developers_own_library_replaces_a_running_module(bool isPersonal, string file, bool replaces)
    {
        GameSystem.Config.SetBool("PersonalDev", isPersonal);
        GameSystem.RegisterModule(new Swappable(), groupId: null, priority: 1234);
        var path = Path.Combine(folder, file);
        WriteLibrary(Path.GetFullPath(path));

        var library = runtime.LoadAssemblyByBinary(path);
        runtime.ReplaceModules();

        // The new type has the same name but is not the Swappable compiled here, so it is found by
        // name and told apart by type. The old module may still be listed as leaving. The new one
        // must take over the priority 1234.
        var running = Assert.Single(GameSystem.ModuleManager.ModuleInfos.Values, info => !info.IsLeaving && info.Module.GetType().Name == nameof(Swappable));
        Assert.Equal((replaces, replaces, 1234), (library != null, running.Module is not Swappable, running.UpdatePriority));
    }

    [Theory]
    [InlineData("Quorin.Tests.RuntimeScriptTests.Twice", "ab", "abab")]
    [InlineData("Quorin.Tests.RuntimeScriptTests.Twice", null, "")]
    [InlineData("Quorin.Tests.RuntimeScriptTests.Twice", 4, "Return type invalid")]
    [InlineData("Quorin.Tests.RuntimeScriptTests.Twice", 4f, "No such method")]
    [InlineData("Nobody.Twice", "ab", "No such class found")]
    [InlineData("Twice", "ab", "should contain class part")]
    public void A_method_is_called_by_name_with_values_of_just_its_types(string name, object? value, string outcome)
    {
        // Called first with a string, so that a remembered method would show: 4 must still pick
        // the int overload, whose result is then no string, and 4f fits neither overload.
        Assert.True(RuntimeScript.Invoke("Quorin.Tests.RuntimeScriptTests.Twice", "remembered"));

        if (RuntimeScript.InvokeWithReturn(name, out string? result, [value])) Assert.Equal(outcome, result);
        else Assert.Contains(outcome, Assert.Single(Lines));
    }

    static int Twice(int number) => 2 * number;
    static string Twice(string? text) => text + text;

    static void WriteLibrary(string path)
    {
        var library = new PersistedAssemblyBuilder(new("Swap"), typeof(object).Assembly);
        var type = library.DefineDynamicModule("Swap").DefineType(typeof(Swappable).FullName!, TypeAttributes.Public, typeof(Module));
        type.DefineDefaultConstructor(MethodAttributes.Public);
        type.CreateType();
        PathEx.AssurePath(path);
        library.Save(path);
    }
}
