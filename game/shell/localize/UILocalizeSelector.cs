namespace Varnok;

/// <summary>Shows the node that is made for the player's language, or the English one when that is missing.</summary>
public class UILocalizeSelector : LocalizedComponent
{
    public SceneNode? KO, EN, ZH_CN, ZH_TW, DE, FR, ES;

    protected override void Refresh()
    {
        var selected = Select(I18N.Code) ?? EN;
        foreach (var code in Enum.GetValues<LangCode>())
            if (Select(code) is { } node)
                node.SetActive(node == selected);
    }

    SceneNode? Select(LangCode code) => code switch
    {
        LangCode.KO => KO,
        LangCode.EN => EN,
        LangCode.ZH_CN => ZH_CN,
        LangCode.ZH_TW => ZH_TW,
        LangCode.DE => DE,
        LangCode.FR => FR,
        LangCode.ES => ES,
    };
}
