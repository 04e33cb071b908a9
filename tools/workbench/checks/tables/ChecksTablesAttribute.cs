namespace Workbench;

/// <summary>
/// Marks a static method that the check of tables calls once they are loaded, so that a new check is one new file. The method takes
/// <see cref="TableProblems"/>, and after it <see cref="AuthoredNodes"/> if it looks into templates and scenes.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class ChecksTablesAttribute : Attribute;
