/*
 * Fills the costume tabs with cells for the target character, keeps their states, order and counts
 * current, and turns a click on a cell into trying on, watching an ad or explaining a lock.
 * SetUpTabs must run before lists are built or a tab is opened. BuildLists creates the cells,
 * while RefreshItemViews updates and rearranges the existing ones. A choice goes to the runway as
 * a SetCall or ClearCall and to the cells as Selected. Trying on saves nothing; that is left to
 * Checkout.
 */
using System.Collections;

namespace Varnok;

// The part of the wardrobe's screen with the tabs and their lists of costumes to try on.
public partial class WardrobeCanvasController
{
    [Managed] Chore? scrollChore;

    /// <summary>
    /// Filled anew for each dispatch, so handlers must not keep it.
    /// </summary>
    readonly Selected selectedMsg = new();
    readonly TabOpened tabOpenedMsg = new();
    WardrobeTab jacketTab = null!, pantsTab = null!, cosmeticTab = null!, customizeTab = null!;
    WardrobeTab[] costumeTabs = [];

    /// <summary>The open tab; null while the panel is hidden.</summary>
    WardrobeTab? activeTab;

    /// <summary>A costume that gets a cell in a list.</summary>
    sealed record Entry(CostumeItem Item, CostumeState State);

    static bool OnWardrobeTutorial() => TownTutorial.GetCurrentKind() is TownTutorial.Kind.SelectWardrobe or TownTutorial.Kind.SelectWardrobeConfirm;

    void SetUpTabs()
    {
        jacketTab = new(CanvasTr, "Jacket", CostumeItemType.Jacket);
        pantsTab = new(CanvasTr, "Pants", CostumeItemType.Pants);
        cosmeticTab = new(CanvasTr, "Cosmetic", CostumeItemType.Cosmetic);
        customizeTab = new(CanvasTr, "Customize", CostumeItemType.Unknown);
        // The tab of colours holds no costumes and is left out here, so the loops that build,
        // sort, count and mark cells pass it by.
        costumeTabs = [jacketTab, pantsTab, cosmeticTab];
    }

    /// <summary>Returns the tab, or the first with any costumes if it is empty, as for animals with only a hat or two.</summary>
    WardrobeTab OrWhereClothesAre(WardrobeTab tab) => tab.IsEmpty ? costumeTabs.FirstOrDefault(other => !other.IsEmpty) ?? tab : tab;

    /// <summary>
    /// Sets activeTab before sending TabOpened, whose handler uses it a frame later to see which
    /// list is on view.
    /// </summary>
    void OpenTab(WardrobeTab tab)
    {
        activeTab = tab;
        foreach (var other in costumeTabs.Append(customizeTab)) other.SetOpen(other == tab);
        tabOpenedMsg.Dispatch();
    }

    /// <summary>Handles a click on a tab. When it is open already, its list scrolls to the next new costume.</summary>
    void ProcessTabValueChanged(WardrobeTab tab)
    {
        // The click has already changed the toggle, so it is first set back to match activeTab.
        // This comes before the check for input, so that a refused click leaves no wrong mark.
        tab.Toggle.SetQuietly(tab == activeTab);
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        HapticModule.TriggerHaptic(HapticType.UI, delay: 0);
        // A scroll from an earlier click would otherwise go on beside the new one, or in a tab
        // that is being left.
        scrollChore.SafeCancel();
        if (tab == activeTab) scrollChore = Chore.Execute(tab.AutoScrollToNewItem);
        else OpenTab(tab);
        ZoomRunwayCanvas(tab.ShowsFace);
    }

    void ZoomRunwayCanvas(bool zoomIn) => runwayCanvasController.ZoomCanvas(zoomIn, RunwayCanvasController.WARDROBE_MODE_CANVAS_X_POSITION);

    CostumeState GetState(CostumeItem item) => wardrobeModule.GetState(item, Target.CharacterId, withReserved: false, withDefaultCostume: true);

    void BuildLists()
    {
        var choice = wardrobeModule.GetAllValidCostumes(Target.CharacterId);
        foreach (var tab in costumeTabs) BuildList(tab, choice[tab.ItemType]);
        FinishLists();
    }

    void BuildList(WardrobeTab tab, List<CostumeItem> choice)
    {
        tab.Clear();
        // Only a mannequin gets the cell that takes a piece off. It is added before the costumes
        // so that it stands first.
        if (Target.IsMannequin) AddEmptyItem(tab);
        // The pictures are drawn in the order of the cells, so the top ones should be added first.
        var entries = choice.ConvertAll(item => new Entry(item, GetState(item)));
        foreach (var entry in CostumeOrder.Sort(entries, entry => (entry.Item, entry.State), Target.CharacterId, OnWardrobeTutorial()))
            AddCostumeItem(tab, entry.Item, entry.State);
        tab.ScrollToTop();
    }

    /// <summary>
    /// Needs the cells of all tabs to exist, because both counting and marking go through them.
    /// </summary>
    void FinishLists()
    {
        customizeTab.ScrollToTop();
        UpdateItemCount();
        RefreshSelected();
    }

    void AddEmptyItem(WardrobeTab tab)
    {
        tab.EmptyItemView = EntityPool<EmptyItemView>.SpawnSetup((Transform)tab.Content, Figure.GetBodyType(), tab.ItemType)!;
        tab.EmptyItemView.Receiver = this;
    }

    /// <summary>
    /// Appends the cell without regard to order. BuildList therefore passes costumes already
    /// sorted, and the handler of Collected sorts afterwards through RefreshItemViews.
    /// </summary>
    void AddCostumeItem(WardrobeTab tab, CostumeItem item, CostumeState state)
    {
        var view = CostumeItemView.Spawn(tab.Content, item, state);
        view.Receiver = this;
        view.TargetCharacter = Target;
        view.UpdateView();
        tab.ItemViews.Add(view);
    }

    void RefreshItemViews()
    {
        foreach (var tab in costumeTabs)
        {
            // All states of a tab are updated before sorting, because the state is part of what
            // the order depends on.
            foreach (var view in tab.ItemViews) view.SetState(GetState(view.Item));
            tab.Arrange(CostumeOrder.Sort(tab.ItemViews, view => (view.Item, view.State), Target.CharacterId, OnWardrobeTutorial()));
        }
        UpdateItemCount();
    }

    void UpdateItemCount()
    {
        foreach (var tab in costumeTabs) tab.UpdateItemCount(WardrobeModule.GetWearerId(Target.CharacterId));
    }

    void ClearItemViews(bool updateWardrobeMenu)
    {
        foreach (var tab in costumeTabs) tab.Clear();
        if (updateWardrobeMenu) new WardrobeMenu.UpdateCall().Dispatch();
    }

    /// <summary>Marks the cells of what the character wears, as far as it fits the body on the runway.</summary>
    void RefreshSelected()
    {
        foreach (var tab in costumeTabs)
        {
            // Without this, a cell would be selected twice in a row, which offers the costume for sale.
            DispatchDeselected(tab.ItemType);
            // Reads the outfit stored in the module, not the one on the runway, so a costume that
            // was only being tried on loses its mark. Type Unknown means that nothing is worn, and
            // the tab then stays without a mark, as it does when the costume doesn't fit.
            var worn = wardrobeModule.GetOrDefault(tab.ItemType, Target.CharacterId);
            if (worn.ItemType != CostumeItemType.Unknown && worn.Fits(Figure.GetBodyType())) DispatchSelected(worn.ItemType, worn);
        }
    }

    /// <summary>
    /// Sends the invalid item in place of a costume, so that no cell of this type counts as chosen.
    /// </summary>
    void DispatchDeselected(CostumeItemType itemType) => DispatchSelected(itemType, WardrobeModule.InvalidCostumeItem(Target.CharacterId));

    void DispatchSelected(CostumeItemType itemType, CostumeItem item)
    {
        selectedMsg.ItemType = itemType;
        selectedMsg.Item = item;
        selectedMsg.TargetCharacter = Target;
        selectedMsg.Dispatch();
    }

    void TryOn(CostumeItem item)
    {
        // The runway must be dressed first, because the check below reads the figure. A shirt that
        // covers bare skin makes IsOverridden true while isSkinCovered is still false, so the
        // colours are rebuilt. With a second such shirt both are true, and the tab is left alone.
        new RunwayCanvasController.SetCall { Item = item }.Dispatch();
        DispatchSelected(item.ItemType, item);
        // Hair comes with colours of its own, and clothes may force a colour on the skin.
        if (item.ItemType == CostumeItemType.Cosmetic || Figure.IsOverridden(CostumeItemType.BodyColor) != isSkinCovered) InitializeCustomizeTab();
    }

    IEnumerator WatchAdAndTryOn(CostumeItemView view)
    {
        var watch = ChoreReturn.Call(view.CostumeBuyByAd());
        yield return watch;
        // Any other result leaves the outfit and the marks as they were.
        if (watch.Value) TryOn(view.Item);
    }

    void ShowCostumeUnlockCondition(CostumeItem item) =>
        BasicDialog.Show(I18N.GetText("dialog_costumeLocked"), GetUnlockCondition(item), I18N.GetText("btn_ok"), DialogOptions.AutoClose);

    /// <summary>
    /// Looks for the most specific explanation first: the text of the sale, then the quest that
    /// brings the costume. The general text remains for a costume without an entry in the timeline,
    /// or whose quest isn't in the table.
    /// </summary>
    string GetUnlockCondition(CostumeItem item)
    {
        var key = item.GetUniqueKey();
        if (CostumeSaleDB.Exist(key, includeNoSale: false)) return CostumeSaleHelper.GetLockedText(key);
        if (!CostumeTimeline.ItemMap.TryGetValue(item, out var entry) || GameDB.QuestTable.Find(entry.QuestId) is not { } quest)
            return I18N.GetText("desc_costumeLocked");
        // A character's own costume is explained by the quest, unless it opens with EpisodeClear.
        // For that condition, or for a costume that belongs to another character, the text about
        // the episode is used. Both texts receive the same chapter and episode numbers.
        var comesWithQuest = item.CharacterId == Target.CharacterId && entry.OpenCondition != OpenCondition.EpisodeClear;
        return I18N.GetFormatText(comesWithQuest ? "desc_costumeUnlockQuest" : "desc_costumeUnlockEpisode", quest.ChapterNum, quest.EpisodeNum);
    }

    [Handler]
    void Handler(CostumeItemView.Selected msg)
    {
        if (!TakesInput) return;
        SetCharacterShortcutVisible(false);
        var view = msg.View;
        // The lock comes first, so a locked costume explains itself even if its price is an ad. A
        // costume with another price can be tried on unowned, since CheckCostume offers it for
        // sale at checkout.
        if (GetState(view.Item) == CostumeState.Locked) ShowCostumeUnlockCondition(view.Item);
        else if (view is { State: not CostumeState.Collected, Price.Advertisement: true }) Run(WatchAdAndTryOn(view));
        else TryOn(view.Item);
    }

    [Handler]
    void Handler(EmptyItemView.Selected msg)
    {
        if (!TakesInput) return;
        // Takes the piece off the figure on the runway only; the stored outfit changes at
        // checkout.
        new RunwayCanvasController.ClearCall { ItemType = msg.View.ItemType }.Dispatch();
        DispatchDeselected(msg.View.ItemType);
    }

    [Handler("./CancelButton")]
    void Handler_CancelButton(InputAssistant.Clicked msg)
    {
        if (!TakesInput) return;
        SoundModule.PlaySound("ButtonClick");
        // Puts the character on the runway afresh, which drops what was being tried on. It must
        // precede the next steps: RefreshSelected checks the fit against the figure, and
        // InitializeCustomizeTab reads its colours.
        new RunwayCanvasController.ChangeCharacterCall { CharacterId = Target.CharacterId }.Dispatch();
        RefreshSelected();
        InitializeCustomizeTab();
        UpdateMannequinButtons();
    }

    [Handler(ChoreScheme.SingleRebootManaged)]
    IEnumerator Handler(TabOpened msg)
    {
        // One frame later the list has its layout, and it is known which cells are visible.
        yield return WaitFor.Update();
        // The panel may have been hidden during the wait, which leaves activeTab null.
        activeTab?.ReserveExposedCostumeSeen();
    }

    /// <summary>Adds costumes to the lists that the player gets while the screen is open.</summary>
    [Handler]
    void Handler(WardrobeModule.Collected msg)
    {
        // Costumes can also be collected while nobody is being dressed, and then there are no
        // lists to extend.
        if (targetCharacter == null) return;
        var valid = wardrobeModule.GetAllValidCostumes(Target.CharacterId);
        var hasGrown = false;
        // A costume that already has a cell only changes its state. Intersect drops duplicates, so
        // one that was collected twice still gets a single cell.
        foreach (var tab in costumeTabs)
            foreach (var item in msg.CollectedItems.Intersect(valid[tab.ItemType]))
                if (tab.ItemViews.Find(view => view.Item == item) is { } known) known.SetState(GetState(item));
                else
                {
                    AddCostumeItem(tab, item, GetState(item));
                    hasGrown = true;
                }
        // New cells stand at the end of their tabs, so the lists must be sorted again. If only
        // states changed, the order stays and the counts are enough.
        if (hasGrown) RefreshItemViews();
        else UpdateItemCount();
    }

    [Handler]
    void Handler(RefreshCall call)
    {
        if (targetCharacter != null) RefreshItemViews();
    }

    [Handler]
    void Handler(UpdateCountCall call)
    {
        if (targetCharacter != null) UpdateItemCount();
    }

    /// <summary>
    /// The value in the message isn't read by these handlers. ProcessTabValueChanged goes by
    /// activeTab, so a click that would switch off the open tab scrolls its list instead.
    /// </summary>
    [Handler("./JacketTab")] void Handler_JacketTab(InputAssistant.BoolValueChanged msg) => ProcessTabValueChanged(jacketTab);
    [Handler("./PantsTab")] void Handler_PantsTab(InputAssistant.BoolValueChanged msg) => ProcessTabValueChanged(pantsTab);
    [Handler("./CosmeticTab")] void Handler_CosmeticTab(InputAssistant.BoolValueChanged msg) => ProcessTabValueChanged(cosmeticTab);
    [Handler("./CustomizeTab")] void Handler_CustomizeTab(InputAssistant.BoolValueChanged msg) => ProcessTabValueChanged(customizeTab);
}
