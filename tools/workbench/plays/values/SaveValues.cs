using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Workbench;

/// <summary>What plays can expect of the save files.</summary>
static class SaveValues
{
    /// <summary>
    /// "written" when each file is the same as its save in memory, "waiting" when it soon will be; else what was forgotten.
    /// </summary>
    [PlayValue("saves")]
    internal static string Saves() => Modules().Exists(module => module.IsSavePending) ? "waiting" : FindForgotten() ?? "written";

    /// <summary>Finds a change that nobody has asked to save, so that it would be lost in a crash; null when there is none.</summary>
    internal static string? FindForgotten() => Modules()
        .FindAll(module => !module.IsSavePending).Select(module => module.Document).OfType<LocalJsonStorage>()
        .Where(save => save is { IsUntouched: false, IsFileProtected: false }).Select(FindDifference).FirstOrDefault(difference => difference != null);

    static List<StorageModule> Modules()
    {
        var modules = new List<StorageModule>();
        GameSystem.ModuleManager.Gather(modules);
        return modules;
    }

    static string? FindDifference(LocalJsonStorage save)
    {
        if (!File.Exists(save.FullPath)) return $"{save.SavePath} is not there";
        var (held, saved) = (save.ToJson(), File.ReadAllText(save.FullPath));
        return held == saved ? null : $"{save.SavePath}, {FindDifference(JObject.Parse(held), JObject.Parse(saved))}";
    }

    /// <summary>Describes the innermost part that differs; null when both are the same.</summary>
    static string? FindDifference(JToken held, JToken saved) =>
        JToken.DeepEquals(held, saved) ? null
        : held is JContainer && saved is JContainer && held.Count() == saved.Count()
            ? held.Zip(saved, FindDifference).First(difference => difference != null)
            : $"{held.Path}: {held.ToString(Formatting.None)}, in the file {saved.ToString(Formatting.None)}";
}
