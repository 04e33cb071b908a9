namespace Workbench;

/// <summary>Collects what is wrong with rows, each with the line on which an author finds it.</summary>
/// <param name="contentFolder">The authored files; without them problems still name table and row.</param>
sealed class TableProblems(string contentFolder)
{
    public List<string> Found { get; } = [];

    /// <summary>"CSV/Quest/Quest" and the row's id.</summary>
    public Row At(string resource, string id) => new(this, resource, id);

    void Add(string resource, string id, string problem, bool last) => Found.Add($"{PlaceOf(resource, id, last)}: {id}: {problem}");

    /// <summary>A resource may be written in several files, and packing joins them: only the authored ones know their lines.</summary>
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

    /// <summary>A row of a table, a record of a list, or an element of a template.</summary>
    static bool IsAbout(string line, string id) =>
        line.StartsWith(id + ",", StringComparison.Ordinal)
        || line.Contains($"\"Id\": \"{id}\"", StringComparison.Ordinal)
        || line.Contains($"=\"{id}\"", StringComparison.Ordinal);

    /// <summary>One row under examination.</summary>
    public readonly record struct Row(TableProblems Problems, string Resource, string Id)
    {
        public void Expect(bool condition, string otherwise)
        {
            if (!condition) Problems.Add(Resource, Id, otherwise, last: false);
        }

        /// <summary>For a row that comes too late: another one has its id.</summary>
        public void IsDoubled() => Problems.Add(Resource, Id, "the id is there twice", last: true);

        /// <summary>An empty cell refers to nothing, on purpose.</summary>
        public void Refers(string column, string? name, Func<string, bool> exists) =>
            Expect(string.IsNullOrEmpty(name) || exists(name), $"{column} names {name}, which is missing");

        public void Refers(string column, List<string> names, Func<string, bool> exists)
        {
            foreach (var name in names) Refers(column, name, exists);
        }
    }
}
