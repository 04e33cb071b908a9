namespace Varnok;

/// <summary>Fetches and keeps profile pictures.</summary>
public class SnsImageDownloader : Module;
