/*
 * Lists costumes in a scroll view under a title and a description, with an OK button that
 * confirms. Show fills the private fields before it hands the dialog to DialogModule, because
 * OnSetup builds the views and picks the texts from them.
 */
namespace Varnok;

/// <summary>Presents costumes that the player has just got.</summary>
public class CostumeRewardDialog : Dialog
{
    [Managed] readonly List<CostumeItemView> itemViews = [];

    List<CostumeItem> costumes = [];
    string? title, description;

    public override string TemplateName => "UI/CostumeDialog";

    /// <inheritdoc cref="TownUtility.CostumeRewardDialogChore(List{CostumeItem}, string, string, DialogOptions)"/>
    public static CostumeRewardDialog Show(List<CostumeItem> costumes, string? title, string? description, DialogOptions options)
    {
        var dialog = new CostumeRewardDialog
        {
            costumes = costumes, title = title, description = description, PopupOpenSound = "QuestReward_Jingle", Options = options,
        };
        DialogModule.Show(dialog);
        return dialog;
    }

    protected override bool OnSetup(RectTransform parentTr)
    {
        if (!base.OnSetup(parentTr)) return false;
        var contentTr = Tr.FindChildByPath<RectTransform>("Scroll View/Content")!;
        contentTr.AnchoredPosition = Vector2.Zero;
        foreach (var costume in costumes) itemViews.Add(CostumeItemView.Spawn(contentTr, costume));
        // A list of exactly one costume gets the hair texts if it is Cosmetic and the singular
        // costume texts otherwise. Several costumes get the plural texts whatever their types, and
        // so does an empty list.
        var (titleId, descriptionId) = costumes switch
        {
            [{ ItemType: CostumeItemType.Cosmetic }] => ("title_newHair", "desc_newHair"),
            [_] => ("title_newCostume", "desc_newCostume"),
            _ => ("title_newCostumes", "desc_newCostumes"),
        };
        // The caller's own title wins; null or an empty string falls back to the localized one.
        SetText("TitleFrame/TitleText", title.IsNullOrEmpty() ? I18N.GetText(titleId) : title);
        SetText("DescText", description.IsNullOrEmpty() ? I18N.GetText(descriptionId) : description);
        return true;
    }

    [Handler("./OkButton")]
    void Handler_OkButton(InputAssistant.Clicked msg) => ConfirmByButton(DialogConfirmType.Ok);
}
