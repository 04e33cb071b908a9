/*
 * Describes one mannequin and compares by its five field values, so a clone equals its source
 * until either changes. The hash changes with them too, so don't alter a mannequin inside a hash
 * set.
 */
namespace Varnok.Protocol;

/// <summary>A mannequin that the player has unlocked, and how it stands.</summary>
public class MannequinInfo
{
    public string? Id;
    public string? Rig;
    public bool FlipX;
    public string? PoseName;
    public int PoseFrame;

    public MannequinInfo Clone() => (MannequinInfo)MemberwiseClone();

    public bool Equals(MannequinInfo? other) => other != null && Values == other.Values;
    public override bool Equals(object? other) => Equals(other as MannequinInfo);
    public override int GetHashCode() => Values.GetHashCode();

    (string?, string?, bool, string?, int) Values => (Id, Rig, FlipX, PoseName, PoseFrame);
}
