namespace Varnok;

/// <summary>Settings for building scripts that can be replaced while the game runs.</summary>
public class VarnokDllSetting : RuntimeScriptDllSetting
{
    public VarnokDllSetting() : base("Varnok/RuntimeScripts")
    {
        NoWarns.Add("649");
        AddAllDomainReferences();
    }
}
