/*
 * Keeps score rows in two collections, a dictionary with the newest data by ID and a list in
 * ranking order. Add, Update and Remove change the data and mark it dirty, and Recalculate then
 * sorts the list and writes ranks and places into both collections. It sends Changed for each row
 * that differs and RecalculateFinished at the end, which is how views follow along. Callers with
 * several changes pass false for recalculate and call Recalculate once afterwards.
 */
using Newtonsoft.Json;

namespace Varnok;

/// <summary>A ranking that finds rows by ID and sorts them by score. Changes take effect with <see cref="Recalculate"/>.</summary>
public class Ranking : ResettableEntity
{
    readonly Dictionary<string, RankingInfo> infoDic = [];
    readonly Changed changedMsg = new();
    readonly RecalculateFinished recalculateFinishedMsg = new();
    /// <summary>
    /// Sorted only as of the last Recalculate. Update writes to the dictionary alone, so until then
    /// GetAt can return older data than Get.
    /// </summary>
    List<RankingInfo> infos = [];

    /// <summary>Sent when a row has got another rank or place. Handlers must not change the ranking.</summary>
    public class Changed : MessageBase
    {
        public Ranking Ranking = null!;
        public RankingInfo Info;
    }

    public class RecalculateFinished : MessageBase
    {
        public Ranking Ranking = null!;
    }

    public bool IsDirty { get; set; }

    public bool IsExist(string id) => infoDic.ContainsKey(id);
    public RankingInfo Get(string id) => infoDic[id];
    public RankingInfo GetAt(int index) => infos[index];
    public int GetCount() => infos.Count;

    public void Add(RankingInfo info, bool recalculate)
    {
        info = info.ResetRankAndOrder();
        // The dictionary comes first because it throws on a duplicate ID, before the list could
        // get a second row.
        infoDic.Add(info.Id, info);
        infos.Add(info);
        MarkDirty(recalculate);
    }

    /// <summary>Replaces the row with the same ID; false when there is none.</summary>
    public bool Update(RankingInfo info, bool recalculate)
    {
        if (!infoDic.TryGetValue(info.Id, out var stored)) return false;
        // The comparison covers rank and order too, so only an exact copy of the stored row counts
        // as unchanged. The same score with rank 0 still marks a ranked row dirty.
        if (stored == info) return true;
        infoDic[info.Id] = info.ResetRankAndOrder();
        MarkDirty(recalculate);
        return true;
    }

    public void AddOrUpdate(RankingInfo info, bool recalculate)
    {
        if (!Update(info, recalculate)) Add(info, recalculate);
    }

    public bool Remove(string id, bool recalculate)
    {
        if (!infoDic.Remove(id)) return false;
        infos.RemoveAll(info => info.Id == id);
        MarkDirty(recalculate);
        return true;
    }

    /// <summary>Removes a row. The others keep their ranks.</summary>
    public void RemoveAt(int index)
    {
        // The ID must be read before the list entry goes. Nothing is marked dirty, so after
        // removing index 1 of three rows, the last one is at index 1 but keeps Order 2.
        infoDic.Remove(infos[index].Id);
        infos.RemoveAt(index);
    }

    public void MergeFrom(Ranking other)
    {
        // Reads the other ranking's list, so that one should be recalculated first. This one is
        // only marked dirty, and the caller has to recalculate it.
        foreach (var info in other.infos) AddOrUpdate(info, recalculate: false);
    }

    public virtual void Clear()
    {
        infoDic.Clear();
        infos.Clear();
        IsDirty = false;
    }

    /// <summary>Sorts and ranks the rows. Equal scores keep their order, so a better score never moves a row down.</summary>
    public void Recalculate()
    {
        if (!IsDirty) return;
        // Takes the newest data from the dictionary in the old list order, which the stable sort
        // then keeps for equal scores.
        infos = [.. infos.Select(info => infoDic[info.Id]).OrderByDescending(info => info.Score)];
        for (var i = 0; i < infos.Count; i++)
        {
            var before = infos[i];
            // Scores 50, 40, 40, 30 give ranks 1, 2, 2, 4 and orders 0 to 3. A tie copies the rank
            // that this loop has just written to the row above.
            var isTie = i > 0 && before.Score == infos[i - 1].Score;
            var after = before with { Rank = isTie ? infos[i - 1].Rank : i + 1, Order = i };
            infoDic[after.Id] = infos[i] = after;
            // Add and Update reset the rank to 0, so a row with a new score differs here and is
            // announced even if it lands in its old place.
            if (after == before) continue;
            changedMsg.Ranking = this;
            changedMsg.Info = after;
            changedMsg.Dispatch();
        }
        // Cleared before the message goes out, so that a change made by one of its handlers stays
        // marked.
        IsDirty = false;
        recalculateFinishedMsg.Ranking = this;
        recalculateFinishedMsg.Dispatch();
    }

    public string ToJson()
    {
        var text = new StringWriter();
        using var writer = new JsonTextWriter(text);
        writer.StartArray();
        // Rank and order are left out, as FromJson calculates them again. Writing in list order
        // lets equal scores come back in the same order.
        foreach (var info in infos)
        {
            writer.StartObject();
            writer.Property("Id", info.Id);
            writer.Property("DisplayName", info.DisplayName);
            writer.Property("Score", info.Score);
            writer.Property("IsFriend", info.IsFriend);
            writer.EndObject();
        }
        writer.EndArray();
        return text.ToString();
    }

    /// <summary>Reads the rows from JSON. Without text it changes nothing; damaged text throws an exception.</summary>
    public void FromJson(string? json)
    {
        if (string.IsNullOrEmpty(json)) return;
        Clear();
        // Without this setting the reader would turn a name that looks like a date into a date
        // value.
        using var reader = new JsonTextReader(new StringReader(json)) { DateParseHandling = DateParseHandling.None };
        reader.Read();
        reader.StartArray();
        while (reader.TryStartObject())
        {
            reader.Property("Id", out string? id);
            reader.Property("DisplayName", out string? name);
            reader.Property("Score", out int score);
            reader.Property("IsFriend", out bool isFriend);
            reader.EndObject();
            Add(new(id!, name, score, isFriend), recalculate: false);
        }
        reader.EndArray();
        // Sorts once for all rows. An empty array also gets here, and still sends
        // RecalculateFinished.
        MarkDirty(recalculate: true);
    }

    protected override bool OnSetup() => true;
    protected override void OnCleanup() { }

    void MarkDirty(bool recalculate)
    {
        IsDirty = true;
        if (recalculate) Recalculate();
    }
}
