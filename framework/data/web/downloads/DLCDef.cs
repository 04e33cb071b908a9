namespace Quorin;

/// <summary>A set of downloadable content and the folder in which its copy lies.</summary>
public record DLCDef(string Name, string Path);
