namespace Quorin;

/// <summary>Where requested content came from.</summary>
public enum LoadSource
{
    /// <summary>Nothing was loaded.</summary>
    None,
    Web,

    /// <summary>From the copy on this device, which is as new as the one on the server.</summary>
    LatestCache,

    /// <summary>From the copy on this device, because the server did not answer.</summary>
    OfflineCache,
}
