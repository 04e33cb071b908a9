namespace Varnok;

/// <summary>Sets the first values of the configuration, which depend on how the program was built.</summary>
public static class DirectiveToConfig
{
    public static void Apply()
    {
        GameSystem.Config.Set("Variant", "Live");
        GameSystem.Config.Set("DLCDownload", "True");
    }
}
