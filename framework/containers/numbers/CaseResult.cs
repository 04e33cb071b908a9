/*
 * Tallies the conditions passed to Case and answers questions about the tally; as this is a
 * mutable struct, a copy counts separately.
 */
namespace Quorin;

/// <summary>Counts how many of several conditions were true.</summary>
public struct CaseResult
{
    public int CaseCount;
    public int TrueCount;

    public void Reset() => this = default;

    public void Case(bool isTrue)
    {
        CaseCount++;
        if (isTrue)
            TrueCount++;
    }

    public readonly bool HasAnyTrue() => TrueCount > 0;

    public readonly bool NoCaseOrHasAnyTrue() => CaseCount == 0 || TrueCount > 0;

    /// <summary>
    /// With no cases this is false, while NoCaseOrIsAllTrue is true because 0 == 0.
    /// </summary>
    public readonly bool IsAllTrue() => TrueCount > 0 && TrueCount == CaseCount;

    public readonly bool NoCaseOrIsAllTrue() => CaseCount == TrueCount;

    public readonly bool HasOnlyOneTrue() => TrueCount == 1;
}
