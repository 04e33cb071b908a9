/*
 * Runs as the last step of DeployBoosters, while HasMagicBoxBonus holds. The panel throws the
 * extra moves first and then the pieces, and each throw becomes a chore of its own in the shared
 * list of flights, so that several are in the air at once. The panel is hidden only after all of
 * them have ended.
 */
using System.Collections;

namespace Varnok;

// The part of the entrance that shows the magic box, which throws extra moves and bombs.
public partial class StageEnterDirect
{
    const float THROW_INTERVAL = 0.35f, FLIGHT_TIME = 0.8f;

    readonly EventBonusItemPanel bonusPanel = new();
    readonly List<Chore> flights = [];

    [SceneObject("UIRoot/StageCanvas")] readonly RectTransform canvasTr = null!;
    [SceneObject("UIRoot/StageCanvas/InfoPanel/ActionCount/ActionCountText/BonusFx")] readonly Transform actionCountTextCenter = null!;
    [SceneObject("UIRoot/Camera")] readonly Camera uiCamera = null!;
    [Injection(CanBeNull = true)] readonly MagicBoxEventModule? magicBoxEventModule = null;

    bool HasMagicBoxBonus => magicBoxEventModule is { IsEventInProgress: true, BonusLevel: > 0 } && !stage.IsFinished && !Scouter.IsActive();

    /// <summary>
    /// Also called when the entrance is cleaned up, where cancelling drops the moves and bombs that
    /// are still in flight.
    /// </summary>
    void CleanupMagicBox()
    {
        flights.CancelAndClearAll();
        bonusPanel.Cleanup();
    }

    IEnumerator DeployMagicBoxEventBonus(MagicBoxEventModule box)
    {
        bonusPanel.Setup(canvasTr);
        yield return bonusPanel.Show();
        yield return WaitFor.Seconds(PAUSE_TIME);
        for (var move = 0; move < box.BonusTurnCount; move++) yield return Throw(AddActionCountChore());
        if (box.BonusTurnCount > 0) yield return WaitFor.Seconds(PAUSE_TIME);
        // The cell is taken at the throw, not at the landing, so the next piece gets another entry
        // of the list. The count is read anew for each piece, as it drops to 0 when the stage
        // ends.
        foreach (var piece in ListPieces(box.BonusRocketCount, box.BonusButterflyCount, box.BonusBombCount, box.BonusCubeCount))
            if (FreeCellCount > 0)
                yield return Throw(DeployMagicBoxBombChore(piece, Dequeue()));
        yield return WaitFor.Condition(() => !flights.Exists(flight => flight.IsExecuting));
        yield return WaitFor.GameSeconds(LEAVING_TIME);
        yield return bonusPanel.Hide();
        CleanupMagicBox();
    }

    /// <summary>
    /// Returns at the launch, not at the landing: with throws 0.35 s apart and flights of 0.8 s,
    /// about three overlap.
    /// </summary>
    IEnumerator Throw(IEnumerator flight)
    {
        yield return WaitFor.Seconds(THROW_INTERVAL);
        bonusPanel.Bounce();
        flights.Add(Chore.Execute(flight));
    }

    IEnumerator AddActionCountChore()
    {
        yield return FlyTo(actionCountTextCenter.Position);
        // The stage may have ended during the flight.
        if (!stage.IsFinished) yield return stage.AddActionCount(1);
    }

    IEnumerator DeployMagicBoxBombChore(BombType bombType, PointI cell)
    {
        yield return FlyTo(Coordinates.CellToUIWorld(cell, cameraController.Camera, uiCamera));
        DeployBomb(BombTile.Spawn(bombType), cell);
    }

    IEnumerator FlyTo(Vector3 goal)
    {
        FlyTrailEffect.Play(bonusPanel.Position, goal, canvasTr, FLIGHT_TIME, delay: 0);
        yield return WaitFor.GameSeconds(FLIGHT_TIME);
    }
}
