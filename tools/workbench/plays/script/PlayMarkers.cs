using System.Collections;
using System.Reflection;

namespace Workbench;

/// <summary>What a step does. It yields null to wait a frame, or another routine to run it.</summary>
delegate IEnumerator PlayAction(PlayRunner play);

/// <summary>Gives a static method a word in the language of plays. A new word is one new file with such a method.</summary>
[AttributeUsage(AttributeTargets.Method)]
abstract class PlayWordAttribute(string word) : Attribute
{
    public string Word => word;
}

/// <summary>Marks <c>static PlayAction Read(PlayLine line)</c>, which checks the arguments when the script is read.</summary>
sealed class PlayStepAttribute(string verb) : PlayWordAttribute(verb)
{
    /// <summary>What the step sets up holds to the end of the play: it is done again after each restart.</summary>
    public bool Lasts { get; init; }
}

/// <summary>Marks <c>static void Read(PlayLine line, PlayHead head)</c>, for a line that stands before the first step.</summary>
sealed class PlayHeadLineAttribute(string verb) : PlayWordAttribute(verb);

/// <summary>Marks <c>static T Get()</c>, for "expect NAME VALUE". Names begin in lower case; null is "none", true is "yes".</summary>
sealed class PlayValueAttribute(string name) : PlayWordAttribute(name)
{
    /// <summary>It belongs to one run or one moment of the game, so "come-back" does not compare it.</summary>
    public bool IsFleeting { get; init; }
}

/// <summary>
/// Marks <c>static void Arrange(PlayHead head, bool isMet)</c>, for a word of "with WORD...". It is called for every quiet play, and
/// keeps its thing out of the way unless the play names it.
/// </summary>
sealed class PlayWithAttribute(string word) : PlayWordAttribute(word);

/// <summary>All methods with one kind of marker, by their word.</summary>
static class PlayWords<TMarker> where TMarker : PlayWordAttribute
{
    // Tests bring words of their own.
    public static SortedDictionary<string, (TMarker Marker, MethodInfo Method)> All { get; } = new(
        (from assembly in new[] { typeof(Launch).Assembly, Assembly.GetEntryAssembly()! }.Distinct()
         from type in assembly.GetTypes()
         from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
         from marker in method.GetCustomAttributes<TMarker>()
         select (marker, method)).ToDictionary(found => found.marker.Word));

    /// <summary>For a complaint about a word that is none of them.</summary>
    public static string Known => All.Count > 0 ? "there are: " + string.Join(", ", All.Keys) : "there are none";
}
