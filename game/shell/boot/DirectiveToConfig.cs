namespace Varnok;

/// <summary>What the program was built for, as the first entries of the configuration.</summary>
public static class DirectiveToConfig
{
    public static void Apply()
    {
        GameSystem.Config.Set("Variant", "Live");
        GameSystem.Config.Set("DLCDownload", "True");
    }
}
