using System.Reflection;

namespace Workbench;

/// <summary>Loads the game's tables and lists, and calls every method with a <see cref="ChecksTablesAttribute"/> to check them.</summary>
public static class TableCheck
{
    /// <summary>Lists what is wrong in the tables; empty when everything is right. Needs a running host.</summary>
    /// <param name="contentFolder">The folder with the authored files, so that lines in them can be named.</param>
    public static List<string> Problems(string contentFolder)
    {
        var problems = new TableProblems(contentFolder);
        if (!Load(problems.Found)) return problems.Found;
        object[] arguments = [problems, new AuthoredNodes()];
        foreach (var check in Checks)
            check.Invoke(null, BindingFlags.DoNotWrapExceptions, binder: null, arguments[..check.GetParameters().Length], culture: null);
        return problems.Found;
    }

    static IEnumerable<MethodInfo> Checks =>
        from type in typeof(TableCheck).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
        where method.IsDefined(typeof(ChecksTablesAttribute))
        orderby type.Name
        select method;

    /// <summary>Loads everything, and collects the complaints of the readers: some of them go on after a faulty cell, some throw.</summary>
    internal static bool Load(List<string> complaints)
    {
        EngineConsole.LineWritten += Note;
        try
        {
            if (!GameDB.Reload()) return false;
            if (!RigDB.IsInitialized) RigDB.Load();
            if (!CostumeSaleDB.IsInitialized) CostumeSaleDB.Load();
            if (!ColorPresetDB.IsInitialized) ColorPresetDB.Load();
            EventRewardDB.Load();
            return true;
        }
        catch (FormatException e)
        {
            complaints.Add(e.Message);
            return false;
        }
        finally
        {
            EngineConsole.LineWritten -= Note;
        }

        void Note(string text, string stackTrace, LineKind kind)
        {
            if (kind != LineKind.Log) complaints.Add(text);
        }
    }
}
