using System.Text.Json;

namespace Workbench;

/// <summary>One mishap in a run of a play: so many frames after a step has begun the program ends, and the play goes on elsewhere.</summary>
/// <param name="Sequel">The step with which the next process goes on.</param>
/// <param name="Luck">From 0 to 1: how long after its frame a kill falls, or after its cut.</param>
sealed record Strike(Strike.Kind How, int Step, int Frame, int Sequel, float Luck)
{
    /// <summary>Hands the strike to every process of a play; "null" asks for a run without one, which counts the frames of its steps.</summary>
    public const string VARIABLE = "TESSALY_PLAY_STRIKE";

    public enum Kind
    {
        /// <summary>The game is killed on the spot, in the middle of a frame.</summary>
        Kill,

        /// <summary>Ended in order, as the termination signal does it.</summary>
        Signal,

        /// <summary>The link to the server is cut, and a moment later the program is killed.</summary>
        Cut,
    }

    public static string Write(Strike? strike) => JsonSerializer.Serialize(strike);

    public static Strike? Read(string text) => JsonSerializer.Deserialize<Strike>(text);
}
