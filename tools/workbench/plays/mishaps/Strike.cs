using System.Text.Json;

namespace Workbench;

/// <summary>A mishap in a play: some frames after a step has begun the program ends, and another process goes on.</summary>
/// <param name="Sequel">The index of the step with which the next process goes on.</param>
/// <param name="Luck">A number from 0 to 1 that decides how long after its frame, or after the cut, a kill comes.</param>
sealed record Strike(Strike.Kind How, int Step, int Frame, int Sequel, float Luck)
{
    /// <summary>
    /// The environment variable that tells every process of a play its strike. "null" asks for a run without one, which counts the frames
    /// of its steps.
    /// </summary>
    public const string VARIABLE = "TESSALY_PLAY_STRIKE";

    public enum Kind
    {
        /// <summary>The game is killed in the middle of a frame.</summary>
        Kill,

        /// <summary>The game ends in order, as after the termination signal.</summary>
        Signal,

        /// <summary>The connection to the server breaks, and a moment later the program is killed.</summary>
        Cut,
    }

    public static string Write(Strike? strike) => JsonSerializer.Serialize(strike);

    public static Strike? Read(string text) => JsonSerializer.Deserialize<Strike>(text);
}
