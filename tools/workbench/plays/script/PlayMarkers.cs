using System.Collections;
using System.Reflection;

namespace Workbench;

/// <summary>The routine of a step. It yields null to wait for the next frame, or another routine to run that.</summary>
delegate IEnumerator PlayAction(PlayRunner play);

/// <summary>Makes a static method a word of play scripts, so that a new word is one new file with such a method.</summary>
[AttributeUsage(AttributeTargets.Method)]
abstract class PlayWordAttribute(string word) : Attribute
{
    public string Word => word;
}

/// <summary>Marks <c>static PlayAction Read(PlayLine line)</c>, which reads a step and checks its arguments.</summary>
sealed class PlayStepAttribute(string verb) : PlayWordAttribute(verb)
{
    /// <summary>Whether the step has an effect until the end of the play, so that it is repeated after each restart.</summary>
    public bool Lasts { get; init; }
}

/// <summary>Marks <c>static void Read(PlayLine line, PlayHead head)</c>, which reads a line before the first step.</summary>
sealed class PlayHeadLineAttribute(string verb) : PlayWordAttribute(verb);

/// <summary>Marks <c>static T Get()</c>, which returns a value for "expect NAME VALUE". Null is written "none" and true "yes".</summary>
sealed class PlayValueAttribute(string name) : PlayWordAttribute(name)
{
    /// <summary>Whether the value belongs to one run or moment of the game, so that "come-back" doesn't compare it.</summary>
    public bool IsFleeting { get; init; }
}

/// <summary>
/// Marks <c>static void Arrange(PlayHead head, bool isMet)</c>, for a word of "with WORD...". The method is called for every play with a
/// prepared account, and keeps its subject out of the play unless that names it.
/// </summary>
sealed class PlayWithAttribute(string word) : PlayWordAttribute(word);

/// <summary>Finds all methods with one kind of marker, by their words.</summary>
static class PlayWords<TMarker> where TMarker : PlayWordAttribute
{
    // Tests have words of their own, in another assembly.
    public static SortedDictionary<string, (TMarker Marker, MethodInfo Method)> All { get; } = new(
        (from assembly in new[] { typeof(Launch).Assembly, Assembly.GetEntryAssembly()! }.Distinct()
         from type in assembly.GetTypes()
         from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
         from marker in method.GetCustomAttributes<TMarker>()
         select (marker, method)).ToDictionary(found => found.marker.Word));

    /// <summary>Lists all known words, to help whoever has used an unknown one.</summary>
    public static string Known => All.Count > 0 ? "there are: " + string.Join(", ", All.Keys) : "there are none";
}
