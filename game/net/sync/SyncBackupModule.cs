namespace Varnok;

/// <summary>Backs up story, wardrobe and stash.</summary>
public class SyncBackupModule : Module;
