namespace Quorin;

/// <summary>The name of a set of downloadable content, and the folder of its copy.</summary>
public record DLCDef(string Name, string Path);
