namespace Varnok;

/// <summary>Shows the publisher's promotion at the title.</summary>
public class PromotionModule : Module
{
    const string PLACEMENT_ID = "title";

    [Injection] readonly LuskModule luskModule = null!;

    [Handler]
    void Handler(TitleCanvasController.PromotionBanner msg)
    {
        if (luskModule.IsLogined) luskModule.GetPromotion(PLACEMENT_ID);
    }
}
