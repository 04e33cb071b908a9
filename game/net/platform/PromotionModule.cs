namespace Varnok;

/// <summary>Shows the publisher's banners.</summary>
public class PromotionModule : Module;
