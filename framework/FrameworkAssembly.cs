namespace Quorin;

/// <summary>Names the assembly of the framework.</summary>
public static class FrameworkAssembly;
