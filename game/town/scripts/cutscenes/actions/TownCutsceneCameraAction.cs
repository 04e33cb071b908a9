using System.Collections;

namespace Varnok;

/// <summary>Points the camera at a place, at a character or at those who talk.</summary>
public class TownCutsceneCameraAction() : TownCutsceneAction(ActionType.Camera)
{
    public const float CAMERA_DEFAULT_ORTHOGRAPHIC_SIZE = 2, CAMERA_MOVE_WAIT_DURATION = 0.7f;
    public const int NUM_OF_CONVERSATION_TARGET = 2;

    public CameraActionMode Mode;
    public float CameraSize = CAMERA_DEFAULT_ORTHOGRAPHIC_SIZE;

    /// <summary>Whether a camera that holds its position first moves to <see cref="TargetPosition"/>. If not, it only zooms.</summary>
    public bool UseSpecificPosition = true;
    public Vector3 TargetPosition;

    public string TargetCharacter = "";
    public List<string> ConversationTargets = [.. Enumerable.Repeat("", NUM_OF_CONVERSATION_TARGET)];

    /// <summary>The distance from the characters whom the camera follows.</summary>
    public Vector3 Offset;

    public enum CameraActionMode { HoldPosition, TraceCharacter, Conversation }

    public override IEnumerator DoAction(bool instantApply)
    {
        yield return WaitDelay(instantApply);
        var duration = instantApply ? 0 : CAMERA_MOVE_WAIT_DURATION;
        switch (Mode)
        {
            case CameraActionMode.HoldPosition:
                var point = UseSpecificPosition ? TargetPosition : SceneNodeEx.Find<Camera>("2DRoot/Camera")!.Transform.Position;
                TownCameraController.FocusPosition(point, CameraSize, duration);
                break;
            case CameraActionMode.TraceCharacter:
                TownCameraController.TraceCharacter(TargetCharacter, CameraSize, Offset, duration);
                break;
            case CameraActionMode.Conversation:
                TownCameraController.TraceConversationPosition(ConversationTargets, CameraSize, Offset, duration);
                break;
        }
        if (instantApply) yield break;
        yield return WaitFor.Seconds(CAMERA_MOVE_WAIT_DURATION);

        // If the game stutters, the camera arrives later than planned. The next speech bubble must wait for it, because it looks for a
        // place in the picture that it finds.
        while (TownCameraController.IsUnderway) yield return WaitFor.Update();
    }

    public override TownCutsceneAction Clone()
    {
        var copy = (TownCutsceneCameraAction)base.Clone();
        copy.ConversationTargets = [.. ConversationTargets];
        return copy;
    }

    internal override void Members(SavedMembers file)
    {
        file.EnumName("Mode", ref Mode);
        file.Required("CameraSize", ref CameraSize);
        file.Required("TargetPosition", ref TargetPosition);
        file.Text("TargetCharacter", ref TargetCharacter);
        file.Required("Offset", ref Offset);
        file.Texts("ConversationTargets", ConversationTargets);
        TimingMembers(file);
        file.Value("UseSpecificPosition", ref UseSpecificPosition, absent: true);
    }
}
