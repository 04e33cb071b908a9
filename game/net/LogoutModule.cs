namespace Varnok;

/// <summary>Logs out and deletes accounts.</summary>
public class LogoutModule : Module
{
    /// <summary>What the player had on this device is gone; the title shows again.</summary>
    public class AccountCleared : MessageBase;
}
