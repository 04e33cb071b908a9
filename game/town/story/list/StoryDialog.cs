using System.Collections;

namespace Varnok;

/// <summary>
/// The base of a to-do list, where the player spends stars on quests. It opens and closes the list and clears quests; subclasses add the
/// template, the look of rows and progress, and the handlers of the buttons.
/// </summary>
public abstract partial class StoryDialog<TItem, TEntry> : Module where TItem : StoryListItem<TEntry> where TEntry : StoryListEntry, new()
{
    protected const string CANVAS = "UIRoot/CustomDialogCanvas";

    static readonly Vector3 bubbleOffset = new(0.015f, 0.1f, 0);

    [SceneObject(CANVAS)] readonly Canvas canvas = null!;
    [SceneObject(CANVAS + "/Background")] readonly CanvasGroup backgroundCg = null!;
    [SceneObject("UIRoot/PlayerStatusCanvas")] readonly Canvas statusCanvas = null!;
    [Injection] readonly StoryQuest storyQuest = null!;
    [Injection] protected readonly AdModule adModule = null!;
    [Managed] Chore? showChore, closeChore, updateListChore, progressChore;

    List<ServerItem> clearReward = [];
    SceneNode? tutorialArrow;
    int savedSortingOrder;

    /// <summary>The percentage that the progress bar shows. After a quest, it rises when the list next opens.</summary>
    public int ProgressStatus { get; private set; }

    public bool IsActive => Root.Node.ActiveSelf;

    /// <summary>Whether the list is open, about to open, or in the middle of what follows a quest.</summary>
    public bool IsBusy => IsActive || !IsInteractable();

    protected abstract RectTransform Root { get; }
    protected abstract StoryList<TItem, TEntry> List { get; }
    protected abstract Transform CloseButton { get; }
    protected abstract Text EpisodeText { get; }

    /// <summary>Whether the list ends with the offer of an advert.</summary>
    protected abstract bool HasAd { get; }

    protected string Tag => GetType().Name;

    Transform GiftBox => Root.FindChildByName("GiftBox")!;

    public bool IsInteractable() => !(IsRunning(showChore) || IsRunning(closeChore) || IsRunning(updateListChore) || IsRunning(questChore));
    public bool IsClosable() => IsActive && CloseButton.Node.ActiveSelf && IsInteractable();

    public override void OnRegistered()
    {
        Root.SetActive(false);
        SetProgressStatus(StoryQuest.GetEpisodeProgress(zeroToMax: true));
    }

    public override void OnUnregistering()
    {
        if (questChore != null) questChore.OnFinished = null;
        PutAway();
        ShowCounters(StatusType.All);
    }

    /// <summary>Opens the list after a delay, during which the menu takes no clicks.</summary>
    protected static void ShowAfter(float delay, MessageBase call, string tag)
    {
        new TownMenu.SetEnableCall { Tag = tag, EnableStatus = MenuType.None }.Dispatch();
        call.DelayedDispatch(delay);
    }

    protected static bool IsRunning(Chore? chore) => chore is { IsExecuting: true };

    protected abstract TEntry Describe(QuestRow quest);
    protected abstract void ShowProgress(int percent);

    /// <summary>Raises <see cref="ProgressStatus"/> to the target.</summary>
    protected abstract IEnumerator ClimbProgress(int target);

    /// <summary>Returns what the tutorial's arrow points at for a row, and the size of the arrow.</summary>
    protected abstract (RectTransform Target, float Scale) AimArrowAt(TItem item);

    protected abstract void OnClosed();

    /// <summary>Called when the list is about to appear, with its rows.</summary>
    protected virtual void OnOpening() { }

    /// <summary>Returns the rows between the quests and the advert.</summary>
    protected virtual IEnumerable<TEntry> DescribeEnd() => [];

    protected void SetProgressStatus(int target)
    {
        ProgressStatus = Math.Min(target, 100);
        ShowProgress(ProgressStatus);
        new StoryQuestMenu.UpdateCall().Dispatch();
    }

    protected void ShowCounters(StatusType shown, StatusType forced = StatusType.None) =>
        new PlayerStatus.SetVisibleCall { Tag = Tag, VisibleStatus = shown, ForcedVisibleStatus = forced, ChangeEnable = true }.Dispatch();

    protected void OnShowCall()
    {
        new TownMenu.SetEnableCall { Tag = Tag }.Dispatch();
        if (!IsRunning(showChore)) showChore = Chore.Execute(ShowWhenFree, 0f);
    }

    protected void CloseByPlayer()
    {
        if (IsClosable()) closeChore = Chore.Execute(CloseAndReturn);
    }

    protected void CloseByButton()
    {
        if (IsClosable()) SoundModule.PlaySound("ButtonClick");
        CloseByPlayer();
    }

    protected void ShowGift()
    {
        if (!IsInteractable() || clearReward.Count == 0) return;
        SoundModule.PlaySound("ButtonClick");
        RewardBubble.Show(new() { RewardItems = clearReward, Position = GiftBox.Position + bubbleOffset });
    }

    /// <summary>Opens the list, after waiting for the end of a quest that is being cleared.</summary>
    IEnumerator ShowWhenFree(float delay)
    {
        while (IsRunning(questChore) || IsRunning(closeChore)) yield return WaitFor.Update();
        if (delay > 0) yield return WaitFor.GameSeconds(delay);
        yield return ShowDialogImpl(isEndEpisode: false);
    }

    /// <param name="isEndEpisode">Whether the list only opens to fill its progress bar, and then closes again.</param>
    IEnumerator ShowDialogImpl(bool isEndEpisode)
    {
        if (IsActive) yield break;
        ShowMenu(MenuType.None);
        TownCanvasController.SetBlockStatus(this, status: true);
        new CharacterViewModule.SetCharacterVisibleCall { Status = false, Delay = 0.1f }.Dispatch();
        storyQuest.UpdateQuest();
        new StoryQuestMenu.SetNewMarkStatusCall { IsActive = false }.Dispatch();
        UpdateHead();
        // Head, rows and opening take a frame each: together, the player would see the picture stop.
        yield return WaitFor.Update();
        yield return isAfterClear ? UpdateAndOpenClearedDialog(isEndEpisode) : UpdateAndOpenDialog();
    }

    IEnumerator UpdateAndOpenDialog()
    {
        SetProgressStatus(StoryQuest.GetEpisodeProgress(zeroToMax: true));
        List.Clear();
        List.Data.AddRange(DescribeMissing());
        yield return OpenDialog(hideCloseButton: false);
    }

    /// <summary>Opens the list after a quest: rows that were there stay, the progress rises, and new rows slide in.</summary>
    IEnumerator UpdateAndOpenClearedDialog(bool isEndEpisode)
    {
        isAfterClear = false;
        var kept = List.Data.Select(entry => entry.QuestId).Where(StoryStorage.CurrentQuests.Contains).ToList();
        List.Clear();
        List.Data.AddRange(DescribeQuests(kept));
        var target = isEndEpisode ? 100 : StoryQuest.GetEpisodeProgress(zeroToMax: true);
        if (ProgressStatus >= target) SetProgressStatus(target);
        yield return OpenDialog(hideCloseButton: isEndEpisode);
        if (ProgressStatus < target) progressChore = Chore.Execute(PlayProgressAnimation, target);
        if (!isEndEpisode)
        {
            if (DescribeMissing() is { Count: > 0 } added) yield return List.AddItemWithAnimation(added);
            AddTutorialArrow();
            yield break;
        }
        ShowCounters(StatusType.All);
        while (IsRunning(progressChore)) yield return WaitFor.Update();
        yield return CloseDialogImpl(showCharacter: true);
    }

    void UpdateHead()
    {
        TextExForLocalize.SetText(Root.FindChildByName<Text>("ChapterNameText")!, StoryQuest.GetChapterText());
        TextExForLocalize.SetText(EpisodeText, StoryQuest.GetEpisodeText(I18N.GetText("dialog_day")));
        var (chapter, episode) = StoryQuest.GetShownEpisode();
        var reward = StoryQuest.GetClearReward(chapter, episode);
        clearReward = reward.Item is { Count: > 0 } ? ClearRewardDB.ConvertToServerItems(reward) : [];
        GiftBox.SetActive(clearReward.Count > 0);
    }

    /// <summary>Returns the rows that belong in the list, but aren't there yet.</summary>
    List<TEntry> DescribeMissing()
    {
        List<TEntry> entries = [.. DescribeQuests(StoryStorage.CurrentQuests.Except(List.Data.Select(entry => entry.QuestId))), .. DescribeEnd()];
        if (HasAd) entries.Add(new() { IsAdItem = true });
        return entries;
    }

    List<TEntry> DescribeQuests(IEnumerable<string> questIds) => [.. questIds.Select(GameDB.QuestTable.Find).OfType<QuestRow>().Select(quest =>
    {
        var entry = Describe(quest);
        entry.QuestId = quest.Id;
        entry.Name = StoryQuestDB.GetLocalizedDesc(quest);
        entry.StarCost = quest.Cost;
        return entry;
    })];

    IEnumerator OpenDialog(bool hideCloseButton)
    {
        yield return WaitFor.Update();
        // The list lies behind the status bar, because stars fly out of that.
        savedSortingOrder = canvas.SortingOrder;
        canvas.SortingOrder = statusCanvas.SortingOrder - 1;
        SoundModule.PlaySound("PopupOpen");
        canvas.SetActive(true);
        Root.SetActive(true);
        CloseButton.SetActive(!hideCloseButton && !IsQuestForced);
        OnOpening();
        yield return AtEnd.GoOn(AddTutorialArrow);
        yield return DialogAnimation.ZoomIn(Root, backgroundCg, bgIn: true);
    }

    IEnumerator PlayProgressAnimation(int target)
    {
        yield return ClimbProgress(target);
        SoundModule.PlaySound("QuestProgressEnd");
    }

    IEnumerator CloseAndReturn()
    {
        yield return AtEnd.GoOn(GiveTownBack);
        yield return CloseDialogImpl(showCharacter: true);
    }

    IEnumerator CloseDialogImpl(bool showCharacter)
    {
        if (progressChore?.Cancel() == true) SetProgressStatus(StoryQuest.GetEpisodeProgress(zeroToMax: true));
        SoundModule.PlaySound("PopupClose", delay: 0.2f);
        if (showCharacter) new CharacterViewModule.SetCharacterVisibleCall { Status = true }.Dispatch();
        yield return AtEnd.GoOn(() =>
        {
            PutAway();
            OnClosed();
        });
        yield return DialogAnimation.ZoomOut(Root, backgroundCg, bgOut: true);
    }

    void PutAway()
    {
        RemoveTutorialArrow();
        if (!IsActive) return;
        Root.SetActive(false);
        canvas.SetActive(false);
        canvas.SortingOrder = savedSortingOrder;
    }

    void GiveTownBack()
    {
        ShowMenu(MenuType.All);
        ShowCounters(StatusType.All);
        TownCanvasController.SetBlockStatus(this, status: false);
    }

    void ShowMenu(MenuType shown) => new TownMenu.SetVisibleCall { Tag = Tag, VisibleStatus = shown }.Dispatch();

    /// <summary>Whether the player has to choose a quest. False if there is none, so that the tutorial can't lock the player in.</summary>
    static bool IsQuestForced => TownTutorial.GetCurrentKind() == TownTutorial.Kind.QuestSelectForced && StoryStorage.CurrentQuests.Count > 0;

    /// <summary>Lets an arrow point at the first quest from the right, if the player has to choose one.</summary>
    void AddTutorialArrow()
    {
        if (!IsQuestForced || tutorialArrow || List.ItemAt(0) is not { } item) return;
        var (target, scale) = AimArrowAt(item);
        tutorialArrow = TemplatePool.Spawn("UI/TutorialArrow", Root, "Arrow")!;
        var arrow = (RectTransform)tutorialArrow.Transform;
        arrow.Position = target.Position;
        arrow.AnchoredPosition += new Vector2((target.Rect.width + arrow.Rect.width * scale) / 2, 0);
        arrow.LocalScale = new(scale);
        arrow.LocalEuler = new(0, 0, 180);
        arrow.SetActive(true);
    }

    void RemoveTutorialArrow()
    {
        if (!tutorialArrow) return;
        tutorialArrow!.Transform.LocalScale = Vector3.One;
        TemplatePool.Despawn(tutorialArrow);
        tutorialArrow = null;
    }

    [Handler("CustomDialogCanvas/Background")]
    void Handler_Background(InputAssistant.PointerClicked msg) => CloseByPlayer();

    [Handler]
    void Handler(BackKeyModule.CloseCostumDialogCall call) => CloseByPlayer();

    [Handler]
    void Handler(AdModule.WatchFinished msg)
    {
        if (msg.AdKind != AdKind.TodoList || HasAd || !IsActive || !IsInteractable()) return;
        if (List.Data.FindIndex(entry => entry.IsAdItem) is >= 0 and var index) updateListChore = Chore.Execute(List.RemoveItemWithAnimation, index);
    }
}
