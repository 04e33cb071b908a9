namespace Varnok;

/// <summary>Hearts given and asked for among friends.</summary>
public class HeartTransfer : Module
{
    /// <summary>What the player wants of the neighbours.</summary>
    public enum Order { None, Send, Request }
}
