namespace Varnok;

/// <summary>A button of the town's menu that stands for several: it shows them in turn, and a tap on its arrow unfolds them.</summary>
public abstract partial class ExpandableMenuEntity : SideMenuEntity
{
    const int MOST_SLOTS = 5;

    [Managed] Chore? expandingChore;
    [Managed] Chore? swapChore;
    float swapTime;

    /// <summary>Whether the group is unfolded or just unfolding.</summary>
    public bool IsExpanded { get; private set; }

    /// <summary>The entries in the order in which they are shown.</summary>
    protected List<MenuSlotEntity> SlotEntities { get; } = [];

    /// <summary>The places for unfolded entries, beginning next to the main one.</summary>
    protected List<RectTransform> Slots { get; } = [];
    protected RectTransform MainSlot { get; private set; } = null!;
    protected RectTransform HideSlot { get; private set; } = null!;

    /// <summary>The two signs of the arrow, for an unfolded and a folded group.</summary>
    public abstract RectTransform ExpandedImage { get; set; }
    public abstract RectTransform FoldedImage { get; set; }

    protected abstract void AddSlotsOnSetup();

    protected virtual bool IsExpandable() => true;

    public void AddSlotEntities(params ReadOnlySpan<MenuSlotEntity?> entities)
    {
        foreach (var entity in entities) AddSlotEntity(entity);
    }

    public void AddSlotEntity(MenuSlotEntity? e)
    {
        if (e == null) return;
        e.Setup();
        e.HideSlot = HideSlot;
        SlotEntities.Add(e);
        e.SetVisible(false);
        e.SetEnable(true);
    }

    public int GetDisplayableCount() => SlotEntities.Count(entity => entity.IsDisplayable());

    /// <param name="force">Also unfolds the group when it is unfolded already.</param>
    public void Expand(bool instant, bool force)
    {
        if (IsExpanded && !force) return;
        IsExpanded = true;
        Move(instant, ExpandingChore, () => Expanded(true));
    }

    public void Contract(bool instant, bool force)
    {
        if (!IsExpanded && !force) return;
        IsExpanded = false;
        Move(instant, ContractingChore, Contracted);
    }

    public override void Update()
    {
        base.Update();
        // Not a foreach loop, because an entry may cause the list to be sorted again.
        for (var i = 0; i < SlotEntities.Count; i++) SlotEntities[i].Update();
        if (CurrentState != State.Show || IsExpanded || IsMoving || TownTutorial.IsLeading() || GetDisplayableCount() < 2) return;
        swapTime += Time.Delta;
        if (swapTime <= TownOptions.GroupMenuSwapTime) return;
        swapTime = 0;
        swapChore = Chore.Execute(SwapChore);
    }

    protected override bool OnSetup()
    {
        MainSlot = (RectTransform)RectTr.FindChildByName("MainSlot")!;
        HideSlot = (RectTransform)RectTr.FindChildByName("Hide")!;
        for (var number = 1; number <= MOST_SLOTS; number++)
            if (RectTr.FindChildByPath("Slots/" + number) is RectTransform slot)
                Slots.Add(slot);
        AddSlotsOnSetup();
        CheckVisibleCondition = requested => requested && GetDisplayableCount() > 0;
        Contract(true, true);
        return base.OnSetup();
    }

    protected override void OnCleanup()
    {
        CheckVisibleCondition = null;
        foreach (var entity in SlotEntities) entity.Cleanup();
        SlotEntities.Clear();
        Slots.Clear();
        base.OnCleanup();
    }

    /// <summary>Switches the buttons off while the group unfolds or folds.</summary>
    protected override void OnRefreshEnable()
    {
        if (expandingChore is { IsExecuting: true }) Button.Enabled = false;
        foreach (var entity in SlotEntities) entity.SetEnable(Button.Enabled);
    }

    protected override void OnRefreshVisible() => RefreshSlotVisible();

    bool IsMoving => expandingChore is { IsExecuting: true } || swapChore is { IsExecuting: true };

    [Handler("TownMenuCanvas/ExpandButton", IsOptional = true)]
    void Handler_ExpandButton(InputAssistant.PointerDown msg)
    {
        // All groups have a button with this name, so the click may belong to another.
        if (msg.SceneNode.Transform.Parent?.Parent != RectTr || !IsExpandable() || CurrentState != State.Show) return;
        if (swapChore is { IsExecuting: true }) return;
        if (IsExpanded) Contract(false, false);
        else Expand(false, false);
    }

    [Handler("TownCanvas/TownPanel")]
    void Handler_TownPanel(InputAssistant.PointerDown msg) => Contract(false, false);

    [Handler]
    void Handler(Hidden msg)
    {
        if (msg.Filter is MenuType type && type == MenuType) Contract(true, false);
    }

    [Handler]
    void Handler(MenuSlotEntity.RefreshVisibleCall msg)
    {
        if (!SlotEntities.Contains(msg.Menu) || RefreshVisible(false) || !IsVisible) return;
        RefreshSlotVisible();
        Contract(true, true);
    }

    [FSM(State.Hiding)]
    void BeginHiding(BeginState msg) => Contract(true, false);
}
