namespace Varnok;

/// <summary>Journals what happened and reports it to the server.</summary>
public class SyncReportModule : Module
{
    /// <summary>The server keeps the shop open; it may say otherwise when the player logs in.</summary>
    public static bool StoreEnable { get; set; } = true;
}
