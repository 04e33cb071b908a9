namespace Services;

/// <summary>Thrown when the accounts were written by a newer program. Their file is left as it is.</summary>
public sealed class NewerSchemaException(string path, long version)
    : Exception($"{path} is of version {version}, which this program is too old for.");
