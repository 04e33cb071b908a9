/*
 * Draws each colour at random from those that the stage data offers, and keeps no state between
 * calls.
 */
namespace Varnok;

/// <summary>Chooses the colours that fall in.</summary>
public class DifficultyController : ResettableEntity
{
    [Injection] readonly StageData stageData = null!;

    public TileColor GetRandomColor() => stageData.RandomPickUsableTileColor();

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }
}
