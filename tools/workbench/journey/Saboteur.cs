using System.Collections;
using System.Reflection;

namespace Workbench;

/// <summary>
/// What "--failures FILE" does to a journey: every routine of the game fails once on each screen as it goes on after a wait, and each time
/// the player has to get on by what the game still offers. The file lists the routines that had their turn, also for later journeys.
/// </summary>
sealed class Saboteur
{
    const string FAILURE = "Planted: ", PLACE = " at ";

    /// <summary>
    /// A routine fails at one of so many chances, and more seldom with each screen where it has failed before. Otherwise what runs everywhere
    /// would leave no turn to what is rare, as the player has to get on after each failure.
    /// </summary>
    const int ODDS = 3;

    /// <summary>What all screens stand on. Its routines fail only once.</summary>
    static readonly Type[] ground = [typeof(Dialog), typeof(DialogEx), typeof(DialogAnimation), typeof(TransitionManager), typeof(TransitionModule)];

    static readonly Dictionary<Type, FieldInfo?> stateFields = [];

    readonly string file;
    readonly HashSet<string> done;
    readonly Dictionary<string, int> screens;

    /// <summary>The routines that were met since the player last got on, and needn't fail before that happens again.</summary>
    readonly HashSet<string> spared = [];
    readonly JourneyPlayer player;
    readonly Random random;
    readonly int thread = Environment.CurrentManagedThreadId;
    int lastSuccess, lastFailure;

    /// <summary>What the player has to deal with: a dialog, a step of the tutorial, or else the stage or the town.</summary>
    static string Screen => DialogModule.FocusedDialog?.TemplateName ?? (TownTutorial.IsRunning() ? $"{TownTutorial.GetCurrentKind()}" : $"{RunningState}");

    static AppStateModule.State? RunningState => GameSystem.FindModule<AppStateModule>()?.CurrentState;

    Saboteur(string file, JourneyPlayer player, Random random)
    {
        (this.file, this.player, this.random) = (file, player, random);
        done = File.Exists(file) ? [.. File.ReadAllLines(file)] : [];
        screens = done.CountBy(name => name.Split(PLACE)[0]).ToDictionary();
    }

    public static void Join(string file, PlayRunner play, JourneyPlayer player, Random random)
    {
        // What follows from a failure may complain. All that counts is that the player gets on.
        play.Excuse("");
        Chore.Advancing = new Saboteur(file, player, random).Meet;
    }

    void Meet(IEnumerator routine)
    {
        if (Environment.CurrentManagedThreadId != thread || player.Successes == lastFailure || !IsGoingOn(routine)) return;
        if (player.Successes != lastSuccess) spared.Clear();
        lastSuccess = player.Successes;
        var type = routine.GetType();
        var name = ground.Contains(type.DeclaringType) ? $"{type}" : $"{type}{PLACE}{Screen}";
        var failures = screens.GetValueOrDefault($"{type}");
        if (done.Contains(name) || !spared.Add(name) || random.Next(ODDS * (1 + failures)) > 0) return;
        done.Add(name);
        screens[$"{type}"] = failures + 1;
        lastFailure = lastSuccess;
        File.AppendAllText(file, name + "\n");
        Console.WriteLine(FAILURE + name);
        throw new InvalidOperationException(FAILURE + name);
    }

    /// <summary>It is the game's own, and has waited for something.</summary>
    static bool IsGoingOn(IEnumerator routine)
    {
        var type = routine.GetType();
        if (type.Assembly != typeof(Dialog).Assembly || routine.Current is AtEndInstruction) return false;
        if (!stateFields.TryGetValue(type, out var field))
            stateFields[type] = field = type.GetField("<>1__state", BindingFlags.Instance | BindingFlags.NonPublic);
        return field?.GetValue(routine) is > 0;
    }
}
