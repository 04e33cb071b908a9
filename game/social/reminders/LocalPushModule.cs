namespace Varnok;

/// <summary>Reminders on the phone.</summary>
public class LocalPushModule : Module
{
    /// <summary>Registers all reminders again, in the player's language of now.</summary>
    public class ResetAll : MessageBase;

    /// <summary>The player's own switch.</summary>
    public bool Enabled
    {
        get => BasicStorage.IsLocalPushEnabled;
        set
        {
            BasicStorage.IsLocalPushEnabled = value;
            StorageModule.Save<BasicStorage>();
        }
    }
}
