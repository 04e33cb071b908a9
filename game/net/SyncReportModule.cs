namespace Varnok;

/// <summary>Journals what happened and reports it to the server.</summary>
public class SyncReportModule : Module;
