namespace Workbench;

/// <summary>
/// Marks a static method that the table check calls once the tables are loaded: a new check is one new file. It takes a
/// <see cref="TableProblems"/>, and after it <see cref="AuthoredNodes"/> if it looks into templates and scenes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ChecksTablesAttribute : Attribute;
