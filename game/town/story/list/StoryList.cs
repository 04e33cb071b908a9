using System.Collections;

namespace Varnok;

/// <summary>What a row of a to-do list shows: a quest, or the offer of an advert.</summary>
public abstract class StoryListEntry
{
    public string QuestId = "", Name = "";
    public int StarCost;
    public bool IsAdItem;
}

/// <summary>A row of a to-do list.</summary>
public abstract class StoryListItem<TEntry> : ListItem<TEntry> where TEntry : StoryListEntry
{
    public RectTransform QuestLayout = null!, AdLayout = null!;
    public Text Text = null!, StarCost = null!;
    public Button StartButton = null!;

    public string QuestId { get; private set; } = "";
    public CanvasGroup Group => GetComponent<CanvasGroup>()!;

    public override void SetData(TEntry data)
    {
        QuestId = data.QuestId;
        Group.Alpha = 1;
        QuestLayout.SetActive(QuestId.Length > 0);
        AdLayout.SetActive(data.IsAdItem);
        TextExForLocalize.SetText(Text, data.Name);
        TextExForLocalize.SetText(StarCost, $"{data.StarCost}");
    }
}

/// <summary>The rows of a to-do list, which are animated when they come and go.</summary>
public abstract class StoryList<TItem, TEntry> : ListView<TItem, TEntry> where TItem : StoryListItem<TEntry> where TEntry : StoryListEntry
{
    public abstract IEnumerator AddItemWithAnimation(List<TEntry> dataList);
    public abstract IEnumerator RemoveItemWithAnimation(int index);

    /// <summary>Adds rows, which are still invisible, and returns those that are in view.</summary>
    protected List<TItem> Append(List<TEntry> dataList)
    {
        var first = Data.Count;
        SoundModule.PlaySound("QuestTabletAppear");
        Data.AddRange(dataList);
        var added = Shown.Where(item => item.Index >= first).ToList();
        foreach (var item in added) item.Group.Alpha = 0;
        return added;
    }

    /// <summary>Lets rows slide in from the side and fade in, each a little after the one above.</summary>
    protected IEnumerator SlideIn(List<TItem> items, float fromX, float duration, float delay)
    {
        FollowScroll(on: false);
        yield return AtEnd.GoOn(() => FollowScroll(on: true));
        yield return TweenAnimation.Play([.. items.Select((item, i) => new TweenAnimation.Data
        {
            AnimType = TweenAnimation.AnimationType.AnchoredPosition | TweenAnimation.AnimationType.Alpha,
            RectTr = item.RectTr,
            CanvasGroup = item.Group,
            AnchoredPositionFrom = new(item.RectTr.AnchoredPosition + new Vector2(fromX, 0), 0),
            AnchoredPositionTo = new(item.RectTr.AnchoredPosition, 0),
            AlphaTo = 1,
            Duration = duration,
            Delay = i * delay,
            EasingFunc = Easing.CubicOut,
        })]);
    }
}
