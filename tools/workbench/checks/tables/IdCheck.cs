/*
 * Finds the tables by reflection over the public static fields of GameDB, so a new table is
 * checked without a change here.
 */
using System.Reflection;

namespace Workbench;

/// <summary>Checks that each row has an id of its own, in every table of <see cref="GameDB"/>.</summary>
static class IdCheck
{
    const string SUFFIX = "Table";

    [ChecksTables]
    public static void Run(TableProblems problems)
    {
        // The cast to dynamic lets the runtime choose TRow from the actual table. The path comes
        // from the field's name without its suffix: RegionTable gives CSV/Region/Region.
        foreach (var field in typeof(GameDB).GetFields(BindingFlags.Public | BindingFlags.Static))
            if (field.GetValue(null) is TableLoader table)
                Check(problems, field.Name[..^SUFFIX.Length], (dynamic)table);
    }

    static void Check<TRow>(TableProblems problems, string name, TableLoader<TRow> table) where TRow : TableRow
    {
        foreach (var row in table.Rows)
        {
            var at = problems.At($"CSV/{name}/{name}", row.Id);
            at.Expect(row.Id.Length > 0 && row.Id == row.Id.Trim(), "the id is empty or has blanks around it");
            // The map holds one row for an id, so a row that is not the mapped one shares its id
            // with another.
            if (table.IdMap[row.Id] != row) at.IsDoubled();
        }
    }
}
