namespace Varnok;

/// <summary>How an editor builds the scripts that it may replace while the game runs.</summary>
public class VarnokDllSetting : RuntimeScriptDllSetting
{
    public VarnokDllSetting() : base("Varnok/RuntimeScripts")
    {
        NoWarns.Add("649");
        AddAllDomainReferences();
    }
}
