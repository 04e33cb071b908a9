namespace Varnok;

/// <summary>The list of friends to choose from. Their slots remember who is checked; the views only show it.</summary>
public class ListViewHeartTransfer : ListView<ListViewHeartTransferComponent, ListViewHeartTransferDescription>
{
    public IEnumerable<HeartTransferFriendSlot> Slots => Data.SelectMany(row => row.Friends);

    public List<long> GetCheckedIdList() => [.. Slots.Where(slot => slot.IsChecked).Select(slot => slot.Id)];

    /// <summary>Whether any friend isn't checked who can be chosen now.</summary>
    public bool AnyNonChecked() => Slots.Any(slot => slot.IsReady && !slot.IsChecked);

    public void CheckAll(bool check)
    {
        foreach (var slot in Slots.Where(slot => slot.IsReady)) slot.IsChecked = check;
        Redraw();
    }

    public void UpdateImage(string serial, Sprite picture)
    {
        foreach (var slot in Slots.Where(slot => slot.Qosn == serial)) slot.Picture = picture;
        Redraw();
    }

    void Redraw()
    {
        foreach (var view in Shown) view.SetData(Data[view.Index]);
    }
}

/// <summary>Shows one row in the list of friends. Its children are the places for them.</summary>
public class ListViewHeartTransferComponent : ListItem<ListViewHeartTransferDescription>
{
    public override void SetData(ListViewHeartTransferDescription data)
    {
        for (var i = 0; i < Transform.ChildCount; i++) Transform.GetChild(i).GetComponent<FriendComponent>()!.Setup(data.Friends.ElementAtOrDefault(i));
    }
}
