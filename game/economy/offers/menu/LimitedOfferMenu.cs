namespace Varnok;

/// <summary>The town's button for the limited offers of one type. It ends the offer when its time has run out.</summary>
public class LimitedOfferMenu : OfferMenuSlot
{
    /// <summary>Added to the priority, so that limited offers come before all others in their group.</summary>
    protected const float HEAD_START = 99_000;

    [Injection] protected readonly SpecialOfferModule specialOfferModule = null!;
    [SceneObject(CANVAS)] readonly RectTransform canvasTr = null!;
    [Managed] SceneNode? instance;

    /// <summary>The button's template below "Town/Menu/", and also its name in the scene.</summary>
    public string TemplateName { get; init; } = "";
    public string OfferType { get; init; } = "";

    public override RectTransform RectTr { get; set; } = null!;
    public override Button Button { get; set; } = null!;

    protected override DateTime EndTime => specialOfferModule.LimitedOfferEndTime;
    protected override string RemainTimeText => specialOfferModule.GetLimitedOfferRemainTimeText();

    public override bool IsDisplayable() => specialOfferModule.IsLimitedOfferOnSale && specialOfferModule.GetCurrentLimitedOfferArgs()!.Type == OfferType;

    public override float GetPriority() => base.GetPriority() + HEAD_START;

    protected override bool OnSetup()
    {
        instance = TemplatePool.Spawn("Town/Menu/" + TemplateName, canvasTr)!;
        instance.Name = TemplateName;
        RectTr = (RectTransform)instance.Transform;
        Button = instance.GetComponent<Button>()!;
        return base.OnSetup();
    }

    protected override void OnLapsed()
    {
        if (HasRunOut && specialOfferModule.GetLimitedOfferItem() != null) new SpecialOfferModule.LimitedOfferExpired().Dispatch();
    }

    [Handler]
    void Handler(InputAssistant.Clicked msg)
    {
        if (msg.SceneNode == instance && AcceptClick()) new SpecialOfferModule.OpenLimitedOffer().Dispatch();
    }

    [Handler] void Handler(SpecialOfferModule.LimitedOfferBegin msg) => RefreshVisible();
    [Handler] void Handler(SpecialOfferModule.LimitedOfferEnd msg) => RefreshVisible();
}
