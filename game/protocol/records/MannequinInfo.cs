namespace Varnok.Protocol;

/// <summary>A mannequin that the player has unlocked, and how it stands.</summary>
public class MannequinInfo
{
    public string? Id;
    public string? Rig;
    public bool FlipX;
    public string? PoseName;
    public int PoseFrame;
}
