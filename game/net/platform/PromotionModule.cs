namespace Varnok;

/// <summary>Shows the publisher's promotion on the title screen.</summary>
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
