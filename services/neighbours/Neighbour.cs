namespace Services;

/// <summary>One of the townspeople who stand in for friends. The server and the platform both use this table.</summary>
/// <param name="Number">A number from 1 that the neighbour's ids are made from, so it must never change.</param>
/// <param name="StageLead">How many stages the neighbour is ahead of the player.</param>
/// <param name="AnswerMinutes">The minutes from a request for a heart to its delivery.</param>
/// <param name="Butterflies">How many butterflies the neighbour has caught at the end of a hunt.</param>
public sealed record Neighbour(int Number, string Name, int StageLead, int AnswerMinutes, int Butterflies)
{
    public static readonly IReadOnlyList<Neighbour> All =
    [
        new(1, "Nilo", StageLead: 10, AnswerMinutes: 1, Butterflies: 90),
        new(2, "Kayla", StageLead: 6, AnswerMinutes: 5, Butterflies: 70),
        new(3, "Fenn", StageLead: 3, AnswerMinutes: 10, Butterflies: 55),
        new(4, "Riruva", StageLead: 1, AnswerMinutes: 20, Butterflies: 40),
        new(5, "Marina", StageLead: -2, AnswerMinutes: 30, Butterflies: 30),
        new(6, "Pomma", StageLead: -5, AnswerMinutes: 45, Butterflies: 20),
        new(7, "Hobb", StageLead: -9, AnswerMinutes: 60, Butterflies: 10),
    ];

    /// <summary>The neighbour's id on the game server.</summary>
    public long UserId => 9000 + Number;

    /// <summary>The neighbour's id on the platform.</summary>
    public long SerialNumber => 9_000_000_000 + Number;
    public string SubId => Name.ToLowerInvariant();
}
