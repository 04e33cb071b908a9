namespace Quorin;

public enum JoystickButton { None, A, B, X, Y, DpadLeft, DpadRight, DpadUp, DpadDown, Pause, L1, R1, L2, R2 }

public enum JoystickAxis { None, LeftAxisX, LeftAxisY, RightAxisX, RightAxisY, LeftTrigger, RightTrigger }

/// <summary>The axes as a controller numbers them. The engine finds them by these names, so don't rename them.</summary>
public enum JoystickAxisRaw
{
    None, AxisX, AxisY, Axis3rd, Axis4th, Axis5th, Axis6th, Axis7th, Axis8th, Axis9th, Axis10th, Axis11th, Axis12th, Axis13th, Axis14th, Axis15th
}
