/*
 * Takes the camera into focus mode, moves it to a place or a character, and holds the step until
 * the move is over. DoAction is one member of a group, so the next group waits for it.
 */
using System.Collections;

namespace Varnok;

/// <summary>Moves the camera once, and then gives it back to the player.</summary>
public class TownInteractionCameraAction() : TownInteractionAction(ActionType.Camera)
{
    public const float CAMERA_DEFAULT_ORTHOGRAPHIC_SIZE = 2, CAMERA_MOVE_WAIT_DURATION = 0.8f;

    const float FOCUS_DURATION = 0.7f;

    public CameraActionMode Mode;
    public float CameraSize = CAMERA_DEFAULT_ORTHOGRAPHIC_SIZE;
    public Vector3 TargetPosition;
    /// <summary>
    /// PlayRandom's check counts this as a needed character in either mode, so a name left here
    /// under MoveToPosition still rules the script out while that character is missing.
    /// </summary>
    public string TargetCharacter = "";

    /// <summary>The distance from the character.</summary>
    public Vector3 Offset;

    public enum CameraActionMode { MoveToPosition, MoveToCharacter }

    public override IEnumerator DoAction()
    {
        yield return WaitDelay();
        TownCameraController.SetCameraMode(TownCameraController.State.Focus);
        yield return AtEnd.GiveBack(TownCameraController.EndFocus);
        if (Mode == CameraActionMode.MoveToCharacter) TownCameraController.FocusCharacter(TargetCharacter, CameraSize, Offset, FOCUS_DURATION);
        else TownCameraController.FocusPosition(TargetPosition, CameraSize, FOCUS_DURATION);
        // The wait of 0.8 seconds outlasts the move of 0.7, so the step ends only after the camera
        // has arrived.
        yield return WaitFor.Seconds(CAMERA_MOVE_WAIT_DURATION);
    }

    internal override void Members(SavedMembers file)
    {
        file.EnumName("Mode", ref Mode);
        file.Required("CameraSize", ref CameraSize);
        file.Required("TargetPosition", ref TargetPosition);
        file.Text("TargetCharacter", ref TargetCharacter);
        file.Required("Offset", ref Offset);
        TimingMembers(file);
    }
}
