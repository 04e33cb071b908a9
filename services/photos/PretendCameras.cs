using Engine;

namespace Services;

/// <summary>Stands in for a phone's two cameras, and never opens a real one. Each moves slowly to and fro over a drawing.</summary>
public sealed class PretendCameras : ICameraDriver
{
    const float PAN_SECONDS = 40;

    public IReadOnlyList<CameraDevice> Devices { get; } = [new("Pretend main", IsFrontFacing: false), new("Pretend front", IsFrontFacing: true)];

    public CameraView Look(string device, float seconds) => new(
        Picture: device == Devices[0].Name ? "UI/World/backdrop_street" : "Stage/BackgroundFar/bg_far_03",
        Pan: (1 + MathF.Sin(seconds / PAN_SECONDS * MathF.Tau)) / 2);
}
