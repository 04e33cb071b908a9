namespace Quorin;

/// <summary>Where something from the web came from in the end.</summary>
public enum LoadSource
{
    /// <summary>Nothing was obtained.</summary>
    None,
    Web,

    /// <summary>The copy here is what the server has.</summary>
    LatestCache,

    /// <summary>The copy here, because the server did not answer.</summary>
    OfflineCache,
}
