namespace Quorin;

/// <summary>Stands for the framework's assembly: <c>typeof(FrameworkAssembly).Assembly</c>.</summary>
public static class FrameworkAssembly;
