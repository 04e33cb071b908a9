namespace Workbench;

/// <summary>Collects what is wrong with rows of tables, each with the line in which its author finds it.</summary>
/// <param name="contentFolder">The folder with the authored files. Without it, problems only name table and row.</param>
sealed class TableProblems(string contentFolder)
{
    public List<string> Found { get; } = [];

    /// <summary>Gives the row to check, by its resource, such as "CSV/Quest/Quest", and its id.</summary>
    public Row At(string resource, string id) => new(this, resource, id);

    void Add(string resource, string id, string problem, bool last) => Found.Add($"{PlaceOf(resource, id, last)}: {id}: {problem}");

    /// <summary>Finds the file and line of a row among the authored files, which the packer joins into one table.</summary>
    string PlaceOf(string resource, string id, bool last)
    {
        var folder = Path.Combine(contentFolder, Path.GetDirectoryName(resource)!);
        if (!Directory.Exists(folder)) return resource;
        var places =
            from file in Directory.EnumerateFiles(folder, Path.GetFileName(resource) + ".*").Order(StringComparer.Ordinal)
            from line in File.ReadLines(file).Index()
            where IsAbout(line.Item, id)
            select $"{file}({line.Index + 1})";
        return (last ? places.LastOrDefault() : places.FirstOrDefault()) ?? resource;
    }

    /// <summary>Whether a line contains the row: one of a table, a record of a list, or an element of a template.</summary>
    static bool IsAbout(string line, string id) =>
        line.StartsWith(id + ",", StringComparison.Ordinal)
        || line.Contains($"\"Id\": \"{id}\"", StringComparison.Ordinal)
        || line.Contains($"=\"{id}\"", StringComparison.Ordinal);

    public readonly record struct Row(TableProblems Problems, string Resource, string Id)
    {
        public void Expect(bool condition, string otherwise)
        {
            if (!condition) Problems.Add(Resource, Id, otherwise, last: false);
        }

        /// <summary>Reports that another row has the same id; the later one counts as the mistake.</summary>
        public void IsDoubled() => Problems.Add(Resource, Id, "the id is there twice", last: true);

        /// <summary>Checks that a name refers to something. An empty cell is allowed, and refers to nothing.</summary>
        public void Refers(string column, string? name, Func<string, bool> exists) =>
            Expect(string.IsNullOrEmpty(name) || exists(name), $"{column} names {name}, which is missing");

        public void Refers(string column, List<string> names, Func<string, bool> exists)
        {
            foreach (var name in names) Refers(column, name, exists);
        }
    }
}
