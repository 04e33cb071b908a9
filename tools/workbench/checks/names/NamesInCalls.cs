using System.IO.Enumeration;
using System.Reflection;

namespace Workbench;

/// <summary>
/// Looks up in the content all names that code passes to parameters with a <see cref="NamesAttribute"/>. A name that is put together while
/// the game runs, "Vox_*_Wow", needs at least one match; sprites and other files are only looked up by whole names.
/// </summary>
public static class NamesInCalls
{
    /// <summary>Lists the missing names, each with the line that uses it. Needs an open engine with loaded tables.</summary>
    public static List<string> FindMissing(IEnumerable<Assembly> assemblies)
    {
        var engine = typeof(Resources).Assembly;
        var nodes = new AuthoredNodes();
        var known = new Dictionary<NameKind, HashSet<string>>
        {
            [NameKind.Text] = [.. GameDB.TextTable.Rows.Select(row => row.Id)],
            [NameKind.Sound] = [.. nodes.All<SoundGroup>().Select(found => found.Component.Name)],
            [NameKind.Playlist] = [.. nodes.All<Playlist>().Select(found => found.Component.Name)],
            [NameKind.Template] = [.. Resources.PathsOf(typeof(SceneNode))],
        };
        Assembly[] all = [.. assemblies.Append(engine).Distinct()];
        using var code = new CompiledCode(all);
        var missing = new SortedSet<string>(StringComparer.Ordinal);
        var optional = code.Uses.Where(use => use.Kind == NameKind.Optional).Select(use => use.Names.Written).ToHashSet();
        foreach (var use in code.Uses.Where(use => use.Kind != NameKind.Optional))
        {
            var type = use.TypeArgument == null ? null : all.Select(assembly => assembly.GetType(use.TypeArgument)).FirstOrDefault(found => found != null);
            var kind = use.Kind == NameKind.Resource && type == typeof(SceneNode) ? NameKind.Template : use.Kind;
            foreach (var (name, place) in use.Names.Spellings().Where(spelling => !optional.Contains(spelling.Text)))
            {
                if (kind != NameKind.Resource)
                {
                    if (!HasMatch(known[kind], name)) missing.Add($"{place}: there is no {kind.ToString().ToLowerInvariant()} {name}");
                }
                else if (type != null && !name.Contains(Strings.ANY) && !Resources.Exists(name, type))
                    missing.Add($"{place}: there is no {type.Name} {name}");
            }
        }
        return [.. missing];
    }

    static bool HasMatch(HashSet<string> names, string pattern) =>
        names.Contains(pattern) || names.Any(name => FileSystemName.MatchesSimpleExpression(pattern, name, ignoreCase: false));
}
